/*
 * Checks the word boards and the levels and stages that refer to them. The constructor writes a
 * valid board and a stage that lists e_word_level_0001; a test completes the project with AddLevel
 * before it builds, choosing the stage and the board to which that level points. The results are
 * compared through the errors or the version in the manifest.
 */
namespace Studio.Game.Tests;

public sealed class ContentLevelsTest : IDisposable
{
    /// <summary>
    /// tea lies across and ate runs down from column 2, so they share the a, the third letter of
    /// tea. At column 1 the a of ate would meet the e.
    /// </summary>
    internal const string Board = """{ "word": "tea", "answers": ["tea", "ate"], "primaryLayout": { "words": [{ "answer": "tea" }, { "answer": "ate", "isVertical": true, "tileX": 2 }] } }""";
    private readonly ContentProject _project = new();

    public ContentLevelsTest() => _project
        .Write("WordLevels/Boards/tea.level", Board)
        .Add("e_word_stage_0001", "\"tags\": [\"WordStage\"], \"components\": { \"word_stage\": { \"stage_id\": 1, \"word_levels\": [\n\"e_word_level_0001\"\n] } }");

    public void Dispose() => _project.Dispose();

    [Fact]
    public async Task Word_boards_are_published_and_a_changed_board_gives_them_a_new_version()
    {
        AddLevel("e_word_stage_0001", "tea");
        string first = await Publish();
        // Building the same content again must not change the version, or the boards would look
        // new without a reason.
        Assert.Equal(first, await Publish());
        _project.Write("WordLevels/Boards/tea.level", Board + " ");
        Assert.NotEqual(first, await Publish());
    }

    /// <summary>
    /// Each row replaces one piece of the valid board: a word other than the file name, tee with
    /// two e although tea has one, a crossing at different letters, and a layout word that isn't
    /// among the answers.
    /// </summary>
    [Theory]
    [InlineData("\"word\": \"tea\"", "\"word\": \"eat\"", "The word of a board must match its name")]
    [InlineData("[\"tea\", \"ate\"]", "[\"tea\", \"tee\"]", "'tee' can't be spelled with the letters of 'tea'")]
    [InlineData("\"tileX\": 2", "\"tileX\": 1", "Each layout must contain exactly the answers, and crossing words must share a letter")]
    [InlineData("[\"tea\", \"ate\"]", "[\"tea\"]", "Each layout must contain exactly the answers, and crossing words must share a letter")]
    public async Task An_unplayable_word_board_is_reported(string right, string wrong, string expected)
    {
        AddLevel("e_word_stage_0001", "tea");
        _project.Write("WordLevels/Boards/tea.level", Board.Replace(right, wrong, StringComparison.Ordinal));
        Assert.Equal($"{Path.Combine("WordLevels", "Boards", "tea.level")}(1): WordLevels: {expected}", Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task A_word_level_with_a_missing_board_or_wrong_stage_is_reported()
    {
        AddLevel("e_resource_gems", "eat");
        Assert.Equal(
            ["e_word_level_0001.json(3): WordStages: The id of its stage, or of the previous or next one, is wrong", "e_word_level_0001.json(5): WordLevels: There is no board eat"],
            await _project.Build());
    }

    private void AddLevel(string stage, string board) => _project.Add(
        "e_word_level_0001", $"\"components\": {{ \"word_level_reference\": {{ \"level_id\": 1, \"stage_id\":\n\"{stage}\",\n\"referenced_level_id\": \"{board}\" }} }}");

    /// <summary>Builds the content, and returns the version of the boards in the manifest.</summary>
    private async Task<string> Publish()
    {
        Assert.Empty(await _project.Build());
        Assert.Single(Directory.GetFiles(_project.Output, "WordLevelData_tea.json", SearchOption.AllDirectories));
        // Single throws if an earlier build left a second manifest behind, so repeated builds must
        // not pile up their output.
        string manifest = Directory.GetFiles(_project.Output, "manifest-*", SearchOption.AllDirectories).Single();
        return Services.Manifest.AssetManifest.Parser.ParseFrom(File.ReadAllBytes(manifest)).Contents[LevelDataManager.Folder].Version;
    }
}
