/*
 * Tests that the match end grants rewards once, however the player taps, leaves or watches. Each
 * test opens a scene from MatchEndScenes, remembers the gem balance and compares it later with the
 * record and with the number drawn by the widget. The two differ on purpose for a while: the
 * record already holds the match rewards, while the widget counts up to them when they are
 * collected. Tap ignores whether a button can be reached, which allows hasty or repeated taps.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class MatchEndSequenceTest : IDisposable
{
    private readonly ScreenGame _game = new();

    private GameScreenView Screen => _game.Find<GameScreenView>();

    private MatchEndSequence End => Screen.MatchEndSequence;

    /// <summary>
    /// The balance in the player record, which may be ahead of what GemsWidget shows.
    /// </summary>
    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Rapid_taps_on_the_collect_button_grant_the_rewards_only_once()
    {
        _game.Do(MatchEndScenes.Won);
        int gems = Gems;
        // Sixty taps, 0.1 seconds apart, cover six seconds, and so the time before, during and
        // after the collection.
        for (int i = 0; i < 60; i++)
        {
            Tap("CollectButton");
            _game.Run(0.1);
        }

        Assert.True(End.ButtonsContainer.SceneObject.ActiveInHierarchy);
        // The balance was complete before the first tap, so collecting must leave it unchanged and
        // only bring the widget up to it.
        Assert.Equal((gems, gems), (Gems, End.GemsWidget.CurrentRenderedAmount));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Watching_the_whole_video_doubles_the_rewards_once()
    {
        _game.Do(MatchEndScenes.Double);
        _game.Run(2.5);
        int gems = Gems;
        // Three hasty attempts, in order: collecting right after asking for the video, skipping
        // it, and asking twice more. None may change the gems or bring up the final buttons.
        foreach (string[] buttons in new string[][] { ["DoubleButton", "PlainCollectButton"], ["SkipButton"], ["DoubleButton", "DoubleButton"] })
        {
            Array.ForEach(buttons, Tap);
            _game.Run(1);
            Assert.Equal((gems, false), (Gems, End.ButtonsContainer.SceneObject.ActiveSelf));
        }

        // Lets the full length of the video pass, on top of the seconds already run, before the
        // reward is taken.
        _game.Run(VideoAdvertDialog.Seconds);
        Tap("RewardButton");
        _game.Run(6);

        // The plain reward was in the balance from the start, so doubling adds 3 once. A second
        // grant would give 6.
        Assert.Equal((gems + 3, gems + 3), (Gems, End.GemsWidget.CurrentRenderedAmount));
        Assert.True(End.ButtonsContainer.SceneObject.ActiveInHierarchy);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Leaving_before_collecting_keeps_the_rewards_and_does_not_show_them_again()
    {
        _game.Do(MatchEndScenes.Won);
        _game.Run(2.5);
        int gems = Gems;
        Assert.True(End.RewardsContainer.SceneObject.ActiveInHierarchy);
        // The widget holds back the 3 gems of the match until they are collected: with a balance
        // of 50 it would show 47.
        Assert.Equal(gems - 3, End.GemsWidget.CurrentRenderedAmount);
        Assert.True(Screen.OnEscapePressed());
        // Hides the screen and sets it up again for the same match, in the order of a real return.
        // Its task is kept so that an exception can be checked afterwards.
        var back = _game.Do(async () =>
        {
            Screen.OnHidding(back: true);
            await Screen.Setup(new GameScreenView.Args(GameState.Player.LocalMatches.Keys.Single(), false));
            Screen.OnShowing(back: false);
            Screen.OnShown(back: false);
        });
        _game.Run(2.5);
        Assert.Null(back.Exception);
        // On return the rewards are skipped and the buttons come at once.
        Assert.Equal((false, true), (End.RewardsContainer.SceneObject.ActiveSelf, End.ButtonsContainer.SceneObject.ActiveSelf));
        Assert.Equal((gems, gems), (Gems, End.GemsWidget.CurrentRenderedAmount));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Level_up_rewards_are_claimed_once_before_the_match_end_buttons_appear()
    {
        _game.Do(MatchEndScenes.LevelUp);
        _game.Run(7);
        int gems = Gems;
        var level = GameState.Player.LevelState[LevelManager.PlayerLevelConfig];
        // The player has reached level index 2 but has seen only 1, and this difference keeps the
        // final buttons away.
        Assert.Equal((2, 1, false), (level.LevelIndex, level.SeenLevelIndex, End.ButtonsContainer.SceneObject.ActiveSelf));
        Tap("ClaimButton");
        Tap("ClaimButton");
        _game.Run(3);
        // The second tap on ClaimButton must not count: the gems grow by 5 once, and the seen
        // level catches up.
        Assert.Equal((gems + 5, 2, true), (Gems, level.SeenLevelIndex, End.ButtonsContainer.SceneObject.ActiveSelf));
        Assert.Empty(level.UnseenGrants);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Rewards_of_the_same_resource_share_a_slot_and_running_out_of_slots_logs_an_error()
    {
        _game.Do(MatchEndScenes.Won);
        // Three gem grants, 30 XP and two equal card packs: six rewards for four slots.
        Grant[] rewards = [.. new[] { 3, 4, 3 }.Select(gems => Grant.OfResource(KnownETs.Gems, gems)), Grant.OfResource(KnownETs.Xp, 30), .. Enumerable.Repeat(new Grant { GrantType = GrantType.AlbumCardPackGrant, GrantSubjectId = KnownETs.AlbumPackBrown }, 2)];
        _game.Do(() => RewardLineItem.RenderAll(End.RewardItems, rewards));
        // The gems are added up to 3 + 4 + 3 = 10 in one slot. The packs aren't merged and, having
        // no amount, show 0 in a slot each.
        Assert.Equal([10, 30, 0, 0], End.RewardItems.Select(item => item.Grant!.GrantAmount));
        Assert.Empty(_game.Errors);
        // One more kind of reward would need a fifth slot, so exactly one error is logged.
        _game.Do(() => RewardLineItem.RenderAll(End.RewardItems, [.. rewards, Grant.OfResource(KnownETs.ResourceReRollPowerUp, 1)]));
        Assert.Single(_game.Errors);
    }

    /// <summary>Taps the position of an object, even if something covers it.</summary>
    private void Tap(string name)
    {
        // A name that finds nothing is skipped, so a loop can go on tapping after the button has
        // gone.
        if (_game.Find(name) is { } part)
        {
            _game.TapAt(TouchedGame.MiddleOf(part));
        }
    }
}
