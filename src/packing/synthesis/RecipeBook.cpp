#include "packing/synthesis/RecipeBook.h"

#include <sstream>
#include <stdexcept>

#include "packing/synthesis/RecipeOptions.h"

static RecipeLine ParseLine(const std::string& text, const std::string& place) {
  RecipeLine line;
  line.place = place;
  std::istringstream in(text);
  in >> line.command;
  for (std::string word; in >> word && word != "#";) {
    const size_t equals = word.find('=');
    if (equals == std::string::npos)
      line.words.push_back(word);
    else
      line.options[word.substr(0, equals)] = word.substr(equals + 1);
  }
  return line;
}

static Instrument ParseInstrument(const RecipeLine& line) {
  RecipeRandom random(line.command);
  RecipeOptions options(line, random);
  Instrument instrument;
  instrument.tick = options.Number("tick", instrument.tick);
  instrument.attack = options.Number("attack", instrument.attack);
  instrument.pluck = options.Number("pluck", instrument.pluck);
  instrument.sustain = options.Number("sustain", instrument.sustain);
  options.CheckAllRead();
  for (size_t i = 1; i < line.words.size(); i++) {
    const auto parts = Split(line.words[i], ':');
    if (parts.size() != 3) throw std::runtime_error("a partial is ratio:gain:decay, not " + line.words[i]);
    instrument.partials.push_back({ParseNumber(parts[0]), ParseNumber(parts[1]), ParseNumber(parts[2])});
  }
  return instrument;
}

static std::vector<double> ParseChord(const RecipeLine& line) {
  std::vector<double> notes;
  for (size_t i = 1; i < line.words.size(); i++) notes.push_back(ParseNumber(line.words[i]));
  return notes;
}

void RecipeBook::Read(const std::string& file, const std::string& text) {
  std::map<std::string, std::string> family;  // options of all the sounds that follow in this file
  Recipe* current = nullptr;
  const auto take = [&](const RecipeLine& line) {
    const std::string name = line.words.empty() ? "" : line.words[0];
    if (line.command == "family") {
      family = line.options;
    } else if (line.command == "instrument") {
      instruments[name] = ParseInstrument(line);
    } else if (line.command == "chord") {
      chords[name] = ParseChord(line);
    } else if (line.command == "piece") {
      current = &(pieces[name] = {name, line, {}});
    } else if (line.command == "sound") {
      current = &sounds.emplace_back(Recipe{name, line, {}});
      current->header.options.insert(family.begin(), family.end());
    } else if (current) {
      current->lines.push_back(line);
    } else {
      throw std::runtime_error("'" + line.command + "' before any sound");
    }
  };

  std::istringstream in(text);
  int number = 0;
  for (std::string row; std::getline(in, row);) {
    const RecipeLine line = ParseLine(row, file + ":" + std::to_string(++number));
    if (line.command.empty() || line.command[0] == '#') continue;
    try {
      take(line);
    } catch (const std::exception& error) {
      throw std::runtime_error(line.place + ": " + error.what());
    }
  }
}
