/*
 * Plays the word levels through the developer menu, from the first level to the rewards of both
 * stages, with restarts in between. OpenMap leads to the dialog, BeginLevel picks a level by its
 * place, and Press taps a button and waits until its effect can be seen in the player's state. Now
 * and Gems read the static GameState anew each time, so they stay valid after a restart. The steps
 * of a test build on each other: a stage can be claimed here once its levels have been completed.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A developer plays all word levels with the buttons on the screen.</summary>
public sealed class WordLevelRoadTest : IDisposable
{
    /// <summary>
    /// Progress must run this long before the game is killed, or the found word might not be saved
    /// yet.
    /// </summary>
    private const int SecondsToSave = 11;

    private readonly StartedGame _game = new(isForDevelopers: true);

    private static Player Player => GameState.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Both_word_stages_can_be_completed_across_a_restart_and_pay_their_rewards_once()
    {
        _game.StartAtHome(matches: 42);
        OpenMap();
        _game.Tap("PlayButton");
        BeginLevel(0);
        Press("LayoutButton", () => Now.CoinLayout.Count == 3);
        int gems = Gems;
        Press("WordButton", () => Now.CurrentWordsFound.Count == 1);
        Press("LetterButton", () => Now.LetterOfInterest is not null);
        Press("BonusWordButton", () => Now.FreeRevealCount == 1);
        Press("MistakeButton", () => !Now.IsFlawless);
        // The five presses above bring 2 gems together; completing the level adds one more.
        Assert.Equal(gems + 2, Gems);
        Assert.Contains("Words: 1 of 3", _game.Text("LevelText"), StringComparison.Ordinal);
        CompleteLevel("Level 2");
        Assert.Equal(gems + 3, Gems);

        // The argument is the level offered afterwards, so this plays level 2.
        PlayNextLevel("Level 3");
        Press("NextLevelButton", () => Now is not null);
        Press("WordButton", () => Now.CurrentWordsFound.Count == 1);
        _game.Run(SecondsToSave);
        _game.KillAndRestart();
        OpenMap();
        // The word found before the kill is still there, and the level is still being played.
        Assert.Equal("score", Assert.Single(Now.CurrentWordsFound));
        CompleteLevel("Level 4");
        Claim();

        _game.Tap("PlayButton");
        BeginLevel(0);
        CompleteLevel("Level 5");
        PlayNextLevel("Level 6");
        // Level 6 is the last one, so completing it leaves the label as it is.
        PlayNextLevel("Level 6");
        Press("NextButton", () => _game.Text("StageText") == "Stage 2");
        Claim();
        // There is no wait for saving this time: the claim must already be on disk, or the reward
        // could be claimed again.
        _game.KillAndRestart();
        OpenMap();
        AssertNothingToClaim();
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_new_player_starts_with_the_first_level()
    {
        _game.StartAtHome(matches: 0);
        OpenMap();
        // FindLevel gives null until a level has begun, hence the null checks while waiting.
        Press("NextLevelButton", () => WordLevelHand.FindLevel(Player)?.EntityTemplate?.Components.WordLevelReference.LevelId == 1);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_level_map_shows_other_players_at_their_current_stage()
    {
        // The second player's game is built on the first and records a completed stage on the
        // leaderboard. It is disposed before the first game is reopened, as both use the same
        // static services.
        using (var other = new StartedGame(_game))
        {
            other.Start();
            other.Finish(() => ServiceLocator.GameLeaderboard.RecordStageCompleted(ET.Get(ET.IdOf(WordStageComponent.IdToEtid(1)))!));
        }

        _game.Reopen();
        _game.StartAtHome(matches: 42);
        OpenMap();
        // One avatar is expected, that of the other player; the player's own isn't counted among
        // them.
        Press("NextButton", () => _game.FindAll<LevelMapSocialAvatar>().Count == 1);
        _game.Tap("OtherPrefab");
        _game.WaitUntil(() => _game.Top is AlertDialog);
    }

    /// <summary>The level that is being played.</summary>
    private static WordLevelPersistentState Now => WordLevelHand.FindLevel(Player)!;

    private static int Gems => Player.GetGems(GameTime.Now);

    private void OpenMap()
    {
        _game.Do(DeveloperSettingsDialog.Display);
        _game.WaitUntil(() => _game.Top is DeveloperSettingsDialog);
        // Single fails if the menu has no such button or more than one, so the label must stay
        // unique.
        var button = _game.FindAll<DeveloperSettingsButton>().Single(button => button.Label.Text == "Word levels");
        _game.Do(button.GetComponent<Button>()!.SimulateClick);
        _game.WaitUntil(() => _game.Top is WordLevelsDialog);
    }

    /// <summary>Starts a level of the displayed stage.</summary>
    private void BeginLevel(int place)
    {
        // Places count from zero within the displayed stage. The item must exist and be unlocked
        // before it is tapped.
        _game.WaitUntil(() => _game.FindAll<StageDetailsItem>() is { Count: > 0 } items && items[place].States.State == "unlocked", 10, "The level does not open");
        _game.Run(0.5);
        _game.Tap(_game.FindAll<StageDetailsItem>()[place].SceneObject);
        _game.WaitUntil(() => _game.Top is WordLevelsDialog && _game.Find("LevelSection") is not null);
    }

    /// <summary>
    /// The condition is evaluated inside the game by Do, repeatedly for up to 10 seconds. It should
    /// not hold before the tap, or the wait proves nothing.
    /// </summary>
    private void Press(string button, Func<bool> hasWorked)
    {
        _game.Tap(button);
        _game.WaitUntil(() => _game.Do(hasWorked), 10, $"'{button}' does nothing");
    }

    private void PlayNextLevel(string next)
    {
        Press("NextLevelButton", () => Now is not null);
        CompleteLevel(next);
    }

    private void CompleteLevel(string next)
    {
        // No level is being played after completion, so Now is null here although its type doesn't
        // say so.
        Press("CompleteButton", () => Now is null);
        _game.WaitUntil(() => _game.Find("ButtonLevelLabel") is not null && _game.Text("ButtonLevelLabel") == next, 10, $"{next} is not next");
    }

    /// <summary>Claims the reward of the stage on the map, which is only granted once.</summary>
    private void Claim()
    {
        int gems = Gems;
        Press("RewardButton", () => _game.Top is IAPCelebrationDialog);
        // The reward is already granted when the celebration opens, so closing it must not add
        // anything.
        Assert.Equal(gems + 10, Gems);
        _game.Do(_game.Top!.Close);
        _game.WaitUntil(() => _game.Top is WordLevelsDialog);
        AssertNothingToClaim();
    }

    private void AssertNothingToClaim()
    {
        int gems = Gems;
        // The button can still be tapped, but neither a celebration nor gems may follow within a
        // second.
        _game.Tap("RewardButton");
        _game.Run(1);
        Assert.IsType<WordLevelsDialog>(_game.Top);
        Assert.Equal(gems, Gems);
    }
}
