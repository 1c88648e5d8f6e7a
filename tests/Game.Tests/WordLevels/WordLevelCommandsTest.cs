/*
 * Runs word level commands against a small invented content: stage First with the levels A, B and
 * C, and stage Second with D. Short factories such as Begin, Word, Layout and Lead build the
 * commands. Change and AssertNothingChanges run them through Run, which demands success, and
 * compare the player with a clone taken before. A level has to be begun before words, layouts or
 * letters count, so most tests start with Begin(A).
 */
namespace Studio.Game.Tests;

/// <summary>Plays two stages of word levels with their commands. Commands that aren't valid at the time succeed, but change nothing.</summary>
public sealed class WordLevelCommandsTest : IDisposable
{
    private const int Reward = 20, First = 21, Second = 22, A = 31, B = 32, C = 33, D = 34;
    /// <summary>
    /// Templates refer to one another by id, so a new level must appear both in its stage's list
    /// and as a Level with that stage as parent.
    /// </summary>
    private readonly PlayerGame _game = new(
        ("e_reward", new() { EntityTemplateId = Reward, Components = new() { GrantList = new() { Grants = { PlayerGame.Grant(PlayerGame.Coins, 10) } } } }),
        Stage(First, 1, A, B, C),
        Stage(Second, 2, D),
        Level(A, 1, First),
        Level(B, 2, First),
        Level(C, 3, First),
        Level(D, 4, Second));

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Players_must_complete_levels_in_order_but_developers_can_start_any_level()
    {
        await AssertNothingChanges(Begin(B));
        await AssertNothingChanges(Begin(D));
        await Change(Begin(A));
        // Level A must be begun and then completed before B opens. Beginning it again while it is
        // being played changes nothing.
        Assert.Equal((A, true), (Player.LastLevelAttempted, Player.GetLevelState(A, default, 0)!.IsFlawless));
        await AssertNothingChanges(Begin(A));
        await AssertNothingChanges(Begin(B));
        await Complete(A);
        await Change(Begin(B));
        await AssertNothingChanges(Begin(C));
        await Complete(B);
        await Change(Begin(C));
        // With A and B completed the current stage is still First; completing C, its last level,
        // moves the player on.
        Assert.Equal(First, WordStageComponent.GetCurrentStage(Player)!.EntityTemplateId);
        await Complete(C);
        Assert.Equal(Second, WordStageComponent.GetCurrentStage(Player)!.EntityTemplateId);
        await Change(Begin(D));
        Assert.Equal(3, Player.PlayerHistory.TotalLevelsCompleted);

        using var other = new WordLevelCommandsTest();
        // In a build that isn't a release, a player who has completed nothing can begin D and then
        // C.
        other._game.App.Settings = other._game.App.Settings with { IsReleaseBuild = false };
        await other.Change(Begin(D));
        await other.Change(Begin(C));
    }

    [Fact]
    public async Task A_completed_level_can_be_replayed_but_not_as_a_daily_puzzle()
    {
        await Change(Begin(A));
        await Change(Word(A, "tea"));
        await Complete(A);
        // The same level under the daily type is refused once it has been completed.
        await AssertNothingChanges(BeginLevelCommand.Create(Get(A), LevelType.DailyLevelType, 1));

        await Change(Begin(A));
        var state = Player.GetLevelState(A, default, 0)!;
        // A replay clears the completion and the found words, but remembers that the level was
        // once completed.
        Assert.Equal((false, true, 0), (state.Completed, state.HasEverBeenCompleted, state.CurrentWordsFound.Count));
        await Change(Word(A, "tea"));
        // The replayed word is accepted again, yet the lifetime total stays at 1.
        Assert.Equal(1, Player.PlayerHistory.TotalWordsFound);
    }

    [Fact]
    public async Task A_word_counts_once_and_collects_either_all_of_its_coins_or_none()
    {
        await AssertNothingChanges(Word(A, "tea"));
        await Change(Begin(A));
        // Three ordinary coins and a red one are laid out; the cases below try to take coins that
        // don't match this layout.
        await Change(Layout(A, Coin("tea", 0), Coin("tea", 1), Coin("ate", 2), new() { Word = "ate", Index = 0, CoinType = CoinLetterType.Red }));
        int gems = _game.Have(PlayerGame.Coins);
        // One wrong coin rejects the whole command, including the word: here there is no coin at
        // index 2 of tea. Next the same coin is named twice, and then the red coin is requested as
        // an ordinary one.
        await AssertNothingChanges(Word(A, "tea", coins: [Coin("tea", 0), Coin("tea", 2)]));
        await AssertNothingChanges(Word(A, "tea", coins: [Coin("tea", 0), Coin("tea", 0)]));
        await AssertNothingChanges(Word(A, "ate", coins: [Coin("ate", 2), Coin("ate", 0)]));

        await Change(Word(A, "tea", coins: [Coin("tea", 0), Coin("tea", 1)]));
        await AssertNothingChanges(Word(A, "tea"));
        // The bonus word counts, but its coin isn't paid, because no letter is revealed with it.
        // The gems stay at +2 until tae reveals that same letter and collects the coin.
        await Change(Word(A, "eta", isBonus: true, coins: [Coin("ate", 2)]));
        Assert.Equal(gems + 2, _game.Have(PlayerGame.Coins));
        await Change(Word(A, "tae", isBonus: true, coins: [Coin("ate", 2)], reveals: new() { Word = "ate", Index = 2 }));
        Assert.Equal(gems + 3, _game.Have(PlayerGame.Coins));
        var state = Player.GetLevelState(A, default, 0)!;
        // Of three words sent with 5 points, just tea scores, as the others are bonus words. Of
        // four coins, 2 + 1 are taken and the red one remains.
        Assert.Equal((5, 1, 1), (state.PointsAccumulated, state.FreeRevealCount, state.CoinLayout.Count));
        Assert.Equal((3, 2), (Player.PlayerHistory.TotalWordsFound, Player.PlayerHistory.TotalBonusWordsFound));
    }

    [Fact]
    public async Task Each_letter_is_revealed_only_once_and_never_after_the_level_is_completed()
    {
        await Change(Begin(A));
        await Change(Layout(A, Coin("tea", 1)));
        // Empties the events gathered so far, so that the next check sees those of the reveal
        // alone.
        _game.TakeEvents();
        await Change(Lead([Letter("tea", 0), Letter("tea", 1)], Coin("tea", 1)));
        Assert.Equal([(0, 0), (1, 1)], _game.TakeEvents().Select(e => e.LetterRevealed).OfType<LetterRevealedModelEvent>().Select(e => (e.IndexInSequence, e.IndexInWord)));

        // Letter 1 is already revealed, so the new letter 2 in the same command isn't revealed
        // either. A coin that was already taken has the same effect.
        await AssertNothingChanges(Lead([Letter("tea", 2), Letter("tea", 1)]));
        await AssertNothingChanges(Lead([Letter("tea", 2)], Coin("tea", 1)));
        await Complete(A);
        await AssertNothingChanges(Lead([Letter("tea", 2)]));
    }

    [Fact]
    public async Task A_new_layout_resets_an_unfinished_level_and_fills_in_all_words_of_a_completed_one()
    {
        await AssertNothingChanges(Layout(A));
        await Change(Begin(A));
        await Change(Word(A, "tea"));
        await Change(MarkErrorCommand.MarkSublimeError(A, LevelType.ProgressionLevelType, -1));
        // The new layout throws away the found word and its points, and the level counts as
        // flawless again after the error.
        await Change(Layout(A, Coin("ate", 0)));
        var state = Player.GetLevelState(A, default, 0)!;
        Assert.Equal((0, 0, 1, false, true), (state.CurrentWordsFound.Count, state.PointsAccumulated, state.CoinLayout.Count, state.IsSublime, state.IsFlawless));

        await Complete(A);
        // Without a data file for the level its answers are unknown, so nothing happens. The file
        // written next is named after board31, the ReferencedLevelId that Level gives to A.
        await AssertNothingChanges(Layout(A));
        File.WriteAllText(Path.Combine(GameApp.Current.DataFolder, "WordLevelData_board31_0.json"), """{"word": "board31", "answers": ["tea", "ate"]}""");
        await Change(Layout(A));
        Assert.Equal(["tea", "ate"], state.CurrentWordsFound);
        Assert.Equal(["layout"], state.SeenLayouts);
    }

    [Fact]
    public async Task The_stage_reward_is_granted_only_once()
    {
        await AssertNothingChanges(ClaimStageRewardCommand.Create(First));
        await Change(Begin(A));
        // The 10 comes from the e_reward template, to which CompletionRewardEtid of the stage
        // points.
        Assert.Equal(10, Assert.Single((await Change(ClaimStageRewardCommand.Create(First))).Given).GrantAmount);
        Assert.True(WordStageComponent.HasCollectedRewards(Player, Get(First)));
        await AssertNothingChanges(ClaimStageRewardCommand.Create(First));
    }

    [Fact]
    public async Task Commands_for_missing_levels_or_stages_fail_without_changing_anything()
    {
        // The ids are of the wrong kind or unknown: a stage used as a level, a level that doesn't
        // exist, and a level used as a stage. These go to _game.Run directly, as the local Run
        // would fail on an error message.
        foreach (var command in new[] { Begin(First), Word(999, "tea"), ClaimStageRewardCommand.Create(A) })
        {
            var before = Player.Clone();
            Assert.NotEmpty((await _game.Run(command)).ErrorMessage);
            Assert.Equal(before, Player);
        }
    }

    [Theory]
    [InlineData(0, false, null)]
    [InlineData(1, false, 10)]
    [InlineData(3, false, 60)]
    [InlineData(3, true, 30)]
    public void A_daily_puzzle_rewards_each_star_only_once(int stars, bool hasTwo, int? expected)
    {
        // Without any grants in the tuning there is no reward, whatever the number of stars.
        Assert.Null(WordLevelPersistentState.GetDailyPuzzleReward(Player, stars));
        Player.Tuning.DailyPuzzleGrants.Add([PlayerGame.Grant(PlayerGame.Coins, 10), PlayerGame.Grant(PlayerGame.Coins, 20), PlayerGame.Grant(PlayerGame.Coins, 30)]);
        Player.DailyPuzzle = new() { OneStarRewarded = hasTwo, TwoStarRewarded = hasTwo };
        // Three stars give 10 + 20 + 30 = 60 in a single grant. If the first two were already
        // rewarded, 30 is left, and with no star the result is null.
        Assert.Equal(expected, WordLevelPersistentState.GetDailyPuzzleReward(Player, stars)?.GrantAmount);
    }

    /// <summary>
    /// The Derived links are written by hand and fit exactly two stages: the first has no previous
    /// stage and the second no next one, both given as 0. A third stage would need other links.
    /// </summary>
    private static (string, EntityTemplate) Stage(int id, int number, params int[] levels) => ("e_stage" + id, new()
    {
        EntityTemplateId = id,
        Tags = { EntityTag.WordStage },
        Components = new()
        {
            Derived = new() { PrevStageId = number > 1 ? First : 0, NextWordStageId = number > 1 ? 0 : Second },
            WordStage = new() { StageId = number, WordLevels = { levels }, CompletionRewardEtid = Reward },
        },
    });

    private static (string, EntityTemplate) Level(int id, int number, int stage) => ("e_level" + id, new()
    {
        EntityTemplateId = id,
        Components = new() { Derived = new() { WordLevelStageParent = stage }, WordLevelReference = new() { LevelId = number, ReferencedLevelId = "board" + id } },
    });

    private static PlayerCommand Begin(int level) => BeginLevelCommand.CreateProgression(Get(level));

    /// <summary>
    /// Takes the bare id without looking it up, so a test can also name a level that doesn't exist.
    /// </summary>
    private static PlayerCommand Word(int level, string word, bool isBonus = false, CoinLetter[]? coins = null, RevealedLetter? reveals = null) =>
        SubmitWordCommand.Create(level, LevelType.ProgressionLevelType, word, isBonus, coins, 5, -1, reveals);

    /// <summary>
    /// The fixed id "layout" is the one that SeenLayouts holds later.
    /// </summary>
    private static PlayerCommand Layout(int level, params CoinLetter[] coins) =>
        UpdateLevelLayoutCommand.Create(Get(level), LevelType.ProgressionLevelType, "level", "layout", coins, -1);

    /// <summary>
    /// Works on level A, whichever words the letters belong to.
    /// </summary>
    private static PlayerCommand Lead(RevealedLetter[] letters, params CoinLetter[] coins) =>
        UpdateLOICommand.Create(Get(A), LevelType.ProgressionLevelType, new() { Word = "ate" }, letters, coins, -1);

    private static CoinLetter Coin(string word, int index) => new() { Word = word, Index = index, CoinType = CoinLetterType.Default };

    private static RevealedLetter Letter(string word, int index) => new() { Word = word, Index = index };

    /// <summary>
    /// Looks up the static content, so a game must have been created first. An unknown id gives
    /// null in spite of the operator.
    /// </summary>
    private static EntityTemplate Get(int id) => ET.Get(id)!;

    private async Task Complete(int level) => await Change(AdminCommand.CompleteWordLevel(level));

    /// <summary>
    /// The player is changed in place, so the clone must be taken before the command runs.
    /// </summary>
    private async Task<PlayerCommandResult> Change(PlayerCommand command)
    {
        var before = Player.Clone();
        var result = await Run(command);
        Assert.NotEqual(before, Player);
        return result;
    }

    /// <summary>
    /// Also requires that nothing was given, since a reported grant would be wrong even if the
    /// player stayed the same.
    /// </summary>
    private async Task AssertNothingChanges(PlayerCommand command)
    {
        var before = Player.Clone();
        Assert.Empty((await Run(command)).Given);
        Assert.Equal(before, Player);
    }

    private async Task<PlayerCommandResult> Run(PlayerCommand command)
    {
        var result = await _game.Run(command);
        Assert.True(result.Successful, result.ErrorMessage);
        return result;
    }
}
