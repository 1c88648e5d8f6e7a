/*
 * Checks how a player's word-game progress is stored, how bonus words are paid, and how star
 * thresholds follow from a board. The first two tests act on the Player of a PlayerGame holding
 * one stage template and one level template; xunit builds a new instance for each case, so changes
 * to the player or its tuning don't leak between them. The star test needs only a board built in
 * memory.
 */
namespace Studio.Game.Tests;

public sealed class WordLevelsTest : IDisposable
{
    private const int Stage = 21, Level = 22;
    private readonly PlayerGame _game = new(
        ("e_stage", new EntityTemplate { EntityTemplateId = Stage, Components = new() { WordStage = new() { StageId = 1 } } }),
        ("e_level", new EntityTemplate { EntityTemplateId = Level, Components = new() { WordLevelReference = new() { LevelId = 1 } } }));

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Stage_and_level_progress_survives_saving_and_loading()
    {
        Assert.False(Player.IsLevelCompleted(Level));
        var stage = Player.StartStage(Player.GetEntityTemplateById(Stage)!);
        Player.StartLevel(Player.GetEntityTemplateById(Level)!, stage, _game.Now).HasEverBeenCompleted = true;
        stage.PersistentData.WordStage.IsCompleted = true;
        // No template has id 999, so loading must cope with an entry whose template is unknown
        // and, by the final comparison, keep it.
        Player.LevelProgressionState[5] = new() { InstanceId = 5, EntityTemplateId = 999 };
        Assert.Equal(Player.FirstEntityId + 1, stage.InstanceId);

        var loaded = Player.Parser.ParseFrom(Google.Protobuf.MessageExtensions.ToByteArray(Player));
        // Parsing restores only the data. Init supplies the template manager and the time before
        // the progress is queried.
        loaded.Init(Player.EntityTemplateManager, _game.Now);

        Assert.True(loaded.IsLevelCompleted(Level) && loaded.IsStageCompleted(Stage));
        // Serialization doesn't preserve shared references, so a loaded level has to be linked to
        // its stage's state object again; an equal copy would fail here.
        Assert.Same(loaded.GetStageState(Stage)!.PersistentData.WordStage, loaded.GetLevelState(Level, default, 0)!.StageState);
        Assert.Equal(Player, loaded);
    }

    [Fact]
    public void Bonus_word_rewards_are_capped_per_level_and_per_time_period()
    {
        var tuning = Player.Tuning;
        (tuning.BonusWordLevelLimit, tuning.BonusWordGlobalLimit, tuning.BonusWordTimePeriod) = (3, 10, 3600);
        tuning.BonusWordGrants.Add([Words(4, 1), Words(6, 10), Words(6, 99), Words(8, 100)]);
        var level = new WordLevelPersistentState { CurrentBonusWordsFound = { "tiny", "a", "sevenly", "word", "more" } };

        var peeked = Player.PeekBonusWordGrant(level, _game.Now);
        // The level limit admits the first three words: "tiny" pays 1, "a" is too short for a
        // grant, and "sevenly" falls back to the first grant for length 6, which pays 10. That
        // makes 11.
        Assert.Equal((11, true, false), (peeked.Grant!.GrantAmount, peeked.ExceededLevelCap, peeked.ExceededDailyCap));
        Assert.Equal(11, Player.GetBonusWordGrant(level, _game.Now)!.GrantAmount);
        // Only the two paid words count, and the peek before has added nothing.
        Assert.Equal(2, Player.BonusWordCount);

        // With 9 of 10 used, there is room for "tiny" alone, so the next grant is 1 and the one
        // after it null.
        Player.BonusWordCount = 9;
        Assert.True(Player.PeekBonusWordGrant(level, _game.Now).ExceededDailyCap);
        Assert.Equal(1, Player.GetBonusWordGrant(level, _game.Now)!.GrantAmount);
        Assert.Null(Player.GetBonusWordGrant(level, _game.Now));
        Assert.Equal(10, Player.BonusWordCount);
        Assert.Equal(11, Player.GetBonusWordGrant(level, _game.Now.AddSeconds(3601))!.GrantAmount);
    }

    /// <summary>
    /// Thresholds are rounded up: 8 answers with 2 disconnected leave 6 words, and 1.5, 3 and 4.5
    /// become 2, 3 and 5.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 2, 3, 4)]
    [InlineData(8, 2, 2, 3, 5)]
    [InlineData(0, 0, 0, 0, 0)]
    public void Stars_require_a_quarter_half_and_three_quarters_of_the_connected_words(int answers, int disconnected, params int[] expected)
    {
        var words = Enumerable.Range(0, answers).Select(i => new CrossWord { IsDisconnected = i < disconnected });
        var board = new WordLevelComponent { Answers = { Enumerable.Repeat("word", answers) }, PrimaryLayout = new() { Words = { words } } };
        Assert.Equal(expected, board.GetStarThresholds());
    }

    private static WordGrant Words(int length, int coins) => new() { WordLength = length, Grants = { PlayerGame.Grant(PlayerGame.Coins, coins) } };
}
