/*
 * Checks how the build handles word lists for Letrix: gzipped dictionaries in Letrix/Words become
 * binary files, and the lists in Letrix/Guesses are validated against them and copied to the
 * output. Each test writes its dictionary with WriteList before it builds, since a guess list
 * needs a dictionary of the same language. The results are read back from the output folder or
 * compared as error strings.
 */
using System.IO.Compression;

namespace Studio.Game.Tests;

public sealed class ContentWordsTest : IDisposable
{
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    [Fact]
    public async Task The_build_includes_dictionaries_and_Letrix_word_lists()
    {
        WriteList("es", "niñez", "nuevo");
        _project.Write("Letrix/Guesses/es/easy.txt", "niñez\nnuevo\n");
        Assert.Empty(await _project.Build());

        string dictionary = Path.Combine(_project.Output, "Resources", "Dictionaries", "dawg-es.bin");
        Assert.Equal(["niñez", "nuevo"], Dawg<bool>.Load(File.OpenRead(dictionary)).Select(match => match.Word));
        Assert.Equal(["niñez", "nuevo"], File.ReadAllLines(Path.Combine(_project.Output, "Resources", "LetrixFiles", "es", "easy.txt")));

        // Only the dictionary changes before the second build into the same folder, so this proves
        // that an existing output file is replaced.
        WriteList("es", "niñez", "nuevo", "queso");
        Assert.Empty(await _project.Build());
        Assert.Equal(["niñez", "nuevo", "queso"], Dawg<bool>.Load(File.OpenRead(dictionary)).Select(match => match.Word));
    }

    [Fact]
    public async Task Invalid_words_in_a_Letrix_word_list_are_reported_with_their_lines()
    {
        // The dictionary contains "apples" and "señor" on purpose, so that they fail only for
        // their length and their letter. "lemno" is missing from it, and Italian has no dictionary
        // at all.
        WriteList("en-US", "apple", "apples", "lemon", "señor");
        _project.Write("Letrix/Guesses/en-US/easy.txt", "apple\napples\nlemno\nseñor\nlemon\napple")
            .Write("Letrix/Guesses/it/easy.txt", "pizza");
        string file = Path.Combine("Letrix", "Guesses", "en-US", "easy.txt");
        Assert.Equal(
            [
                $"{file}(2): Words: 'apples' doesn't have 5 letters",
                $"{file}(3): Words: 'lemno' is not in the dictionary",
                $"{file}(4): Words: 'señor' can't be typed on the keyboard of its language",
                $"{file}(6): Words: 'apple' is listed twice",
                $"{file.Replace("en-US", "it")}(1): Words: There is no dictionary for it",
            ],
            await _project.Build());
    }

    [Fact]
    public async Task A_Letrix_board_needs_a_word_list_in_its_language_with_words_of_the_right_length()
    {
        WriteList("es", "queso", "torre");
        _project.Write("Letrix/Guesses/es/easy.txt", "queso\ntorre\n")
            .Add("e_board", "\"tags\": [\"LetrixGameBoard\"], \"components\": { \"letrix_game_board\": { \"word_file\": \"easy\", \"word_len\": 5 } }")
            .Add("e_boards", "\"components\": { \"letrix_game_board_loc\": { \"items\": [\n{ \"locale\": \"es\", \"game_board_etid\": \"e_board\" },\n{ \"locale\": \"fr\", \"game_board_etid\": \"e_board\" }] } }");
        Assert.Equal("e_boards.json(5): Words: There is no word list fr/easy.txt", Assert.Single(await _project.Build()));

        // The French entry is still wrong, so the test looks for the new error among the others
        // instead of expecting just one.
        _project.Write("Letrix/Guesses/es/easy.txt", "torre\ntorres\n");
        Assert.Contains($"{Path.Combine("Letrix", "Guesses", "es", "easy.txt")}(2): Words: 'torres' doesn't have 5 letters", await _project.Build());
    }

    /// <summary>
    /// Replaces the dictionary of a language with the given words, one per line.
    /// </summary>
    private void WriteList(string locale, params string[] words)
    {
        string path = Path.Combine(_project.Folder, "Letrix", "Words", locale + ".txt.gz");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // The writer must be disposed before a build reads the file, because only then are the
        // last compressed bytes written. That happens when this method returns.
        using var writer = new StreamWriter(new GZipStream(File.Create(path), CompressionLevel.Fastest));
        writer.Write(string.Join('\n', words));
    }
}
