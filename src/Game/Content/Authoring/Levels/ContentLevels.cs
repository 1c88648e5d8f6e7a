/*
 * Loads each .level file of a folder into memory at construction, keyed by file name without
 * extension; a missing folder gives an empty set. Check runs FindMistake on each board, which
 * parses the JSON and tests it with CanSpell and IsSound, and then looks up the board keys that
 * templates refer to.
 */
using System.Text;
using Google.Protobuf;

namespace Studio.Game;

/// <summary>The boards of word levels. The file KEY.level contains the board of the levels that refer to this key.</summary>
public sealed class ContentLevels(string folder)
{
    private const string Rule = "WordLevels";

    /// <summary>The published files by board key.</summary>
    public Dictionary<string, byte[]> Files { get; } = Directory.Exists(folder)
        ? Directory.GetFiles(folder, "*.level").Order(StringComparer.Ordinal).ToDictionary(file => Path.GetFileNameWithoutExtension(file), File.ReadAllBytes)
        : [];

    /// <summary>Finds boards that can't be played, and levels whose board is missing.</summary>
    public IEnumerable<ContentProblem> Check(AuthoredContent content) =>
    [
        .. from key in Files.Keys
           let mistake = FindMistake(key)
           where mistake is not null
           select new ContentProblem(Path.Combine(folder, key + ".level"), 1, Rule, mistake),
        .. from template in content.Templates
           let level = template.Components.WordLevelReference
           where level is not null && !Files.ContainsKey(level.ReferencedLevelId)
           select content.Problem(template.EntityTemplateId, Rule, $"There is no board {level.ReferencedLevelId}", "components", "word_level_reference", "referenced_level_id"),
    ];

    private string? FindMistake(string key)
    {
        try
        {
            var board = WordLevelComponent.Parser.ParseJson(Encoding.UTF8.GetString(Files[key]));
            // The first failing test decides the message, so a board yields at most one problem at
            // a time.
            return board.Word != key ? "The word of a board must match its name"
                : board.Answers.Concat(board.BonusWords).FirstOrDefault(word => !CanSpell(key, word)) is { } word ? $"'{word}' can't be spelled with the letters of '{key}'"
                : !board.AlternateLayouts.Prepend(board.PrimaryLayout).All(layout => IsSound(layout, board)) ? "Each layout must contain exactly the answers, and crossing words must share a letter"
                : null;
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException)
        {
            // Unparsable JSON becomes a problem of this board, so that the remaining boards are
            // still checked.
            return e.Message;
        }
    }

    /// <summary>
    /// A letter can be used as often as it occurs: with TREE, TEE passes, while TET fails for want
    /// of a second T.
    /// </summary>
    private static bool CanSpell(string letters, string word) =>
        word.GroupBy(letter => letter).All(same => letters.Count(letter => letter == same.Key) >= same.Count());

    private static bool IsSound(CrosswordLayout? layout, WordLevelComponent board)
    {
        // Sorting both sides ignores the order but not the number, so an answer placed more often
        // than it is listed fails.
        if (layout is null || !layout.Words.Select(word => word.Answer).Order().SequenceEqual(board.Answers.Order()))
        {
            return false;
        }

        // Gives each letter its cell: CAT across from (2, 0) puts its A at (3, 0), where ART going
        // down from (3, 0) has its A too, so that cell holds one distinct letter.
        var letters =
            from word in layout.Words
            from letter in word.Answer.Index()
            select (Place: (word.TileX + (word.IsVertical ? 0 : letter.Index), word.TileY + (word.IsVertical ? letter.Index : 0)), Letter: letter.Item);
        return letters.GroupBy(letter => letter.Place).All(place => place.Select(letter => letter.Letter).Distinct().Count() == 1);
    }
}
