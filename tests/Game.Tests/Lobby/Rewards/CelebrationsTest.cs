/*
 * Opens reward dialogs in a simulated game, closes them by button, back key or double tap, and
 * compares the player's gems before and after. Most tests start from a gallery scene or from a
 * dialog's Display method, whose returned task completes once the dialog is closed. The gem
 * balance is read from the player's state, not from the screen, so it shows what was really paid.
 * Game time has to pass between a tap and its check, because dialogs animate.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Celebrations show exactly what was granted, and only once, however they are closed.</summary>
public sealed class CelebrationsTest : IDisposable
{
    private const int Gift = 501;

    /// <summary>
    /// Not readonly, because the gift test replaces it with a game that has extra templates.
    /// </summary>
    private ScreenGame _game = new();

    private int Gems => _game.Do(() => GameState.Player.GetGems(GameTime.Now));

    public void Dispose() => _game.Dispose();

    /// <summary>The reward of the level is 10 gems.</summary>
    [Theory]
    [InlineData("ClaimButton", 10)]
    [InlineData("ClaimX2Button, RewardButton", 20)]
    [InlineData("ClaimX2Button, SkipButton", 10)]
    public void A_level_up_reward_is_paid_once_and_doubled_by_a_complete_video(string taps, int expected)
    {
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 8);
        int before = Gems;
        _game.Open(LevelUpScenes.Level);
        _game.Run(1);
        // The buttons are tapped in the order given. After ClaimX2Button, RewardButton completes
        // the video for 2 * 10 gems, while SkipButton leaves the plain 10.
        foreach (string part in taps.Split(", "))
        {
            // The second tap must not pay the reward again.
            _game.Tap(part, times: 2);
        }

        _game.WaitUntil(() => !_game.UI.IsDialogOpen, 15, "The dialog stays open");
        Assert.Equal(before + expected, Gems);
        // The level must also count as seen, or the celebration would come up again.
        Assert.False(_game.Do(() => LevelUpDialog.HasUnseenLevelUp(out int _)));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_level_reached_during_a_level_up_celebration_is_shown_before_its_reward_is_paid()
    {
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 8);
        int before = Gems;
        _game.Open(LevelUpScenes.Level);
        _game.Run(1);
        string first = _game.Text("HeaderText");
        // Grants enough experience for another level while the first celebration is still open.
        _game.Do(() => GrantResourceCommand.Create(
            ET.Get(LevelManager.PlayerLevelConfig)!.Components.LevelConfig.XpCurrencyId, 1000, "test", null).Enqueue().WrapErrors());
        _game.Tap("ClaimButton");
        _game.Run(1);
        // The first claim only moves on to the new level: the header changes, but no gems are paid
        // yet.
        Assert.Equal(before, Gems);
        Assert.NotEqual(first, _game.Text("HeaderText"));

        // Must be read before the claim, which closes the dialog. The payment has to equal the
        // gems on display.
        int shown = _game.Do(() => _game.Find<LevelUpDialog>().RewardItems.Where(item => item.Grant?.GrantSubjectId == KnownETs.Gems).Sum(item => item.Grant!.GrantAmount));
        _game.Tap("ClaimButton");
        _game.WaitUntil(() => !_game.UI.IsDialogOpen, 15, "The dialog stays open");
        Assert.Equal(before + shown, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Going_back_from_a_card_pack_still_shows_the_page_and_album_rewards()
    {
        _game.Open(AlbumScenes.PackOfPage);
        _game.Run(1);
        // Each press of the back key leads to the next reward, first the page, then the album.
        // Only the third press closes the pack.
        foreach (string panel in new[] { "ClaimPage", "ClaimAlbum" })
        {
            _game.PressBack();
            _game.WaitUntil(() => _game.Find(panel) is not null, 5, $"{panel} isn't there");
            _game.Run(1);
        }

        _game.PressBack();
        _game.WaitUntil(() => _game.Top is not CardPackDialog, 10, "The pack stays");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_level_up_reward_cannot_be_doubled_when_no_video_is_available()
    {
        // Must be set before the dialog opens, since the button is looked for right after that.
        _game.Do(() => DesktopAdNetwork.Current.HasBuyers = false);
        _game.Open(LevelUpScenes.Level);
        Assert.Null(_game.Find("ClaimX2Button"));
    }

    [Fact]
    public void The_event_chest_stays_open_until_the_player_collects_it()
    {
        var closed = _game.Open(() => EventChestOverlayDialog.Display("gold", [Gem(30)], rank: 1, "high_score"));
        Assert.Equal("You finished 1st!", _game.Text("HeaderText"));
        // Ten seconds without input must not close the dialog.
        _game.Run(10);
        Assert.False(closed.IsCompleted);
        _game.Tap("CollectButton", times: 2);
        _game.Run(2);
        Assert.True(closed.IsCompleted);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void An_open_chest_stops_being_redrawn_after_its_animation()
    {
        _game.Open(() => EventChestOverlayDialog.Display("gold", [Gem(30)], rank: 1, "high_score"));
        // Gives the opening animation time to end before frames are counted.
        _game.Run(25);
        _game.Engine.FramesPerDrawing = 1;
        int drawn = _game.Host.FramesDrawn;
        _game.Run(5);
        // A few redraws are tolerated, but an animation that kept running for these 5 seconds
        // would draw far more than 10 frames.
        Assert.InRange(_game.Host.FramesDrawn - drawn, 0, 10);
    }

    /// <summary>A video may pay after the dialog was closed. Then there is no animation, so the displayed amount must not wait for one.</summary>
    [Fact]
    public void Rewards_added_after_a_celebration_has_ended_are_counted_immediately() => _game.Do(() =>
    {
        var flight = new RewardFlight([Gem(5)]);
        Assert.Equal(5, ResourceWidgets.Current!.OnTheWay(KnownETs.Gems));
        flight.End();
        flight.Add([Gem(7)]);
        // Zero means that End released the first 5 gems and that the 7 added later were never held
        // back.
        Assert.Equal(0, ResourceWidgets.Current!.OnTheWay(KnownETs.Gems));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_tutorial_reward_grants_five_gems_with_or_without_a_marked_target(bool isMarked)
    {
        int before = Gems;
        if (isMarked)
        {
            _game.Do(() =>
            {
                var place = new Engine.SceneObject("Marker");
                // The object is inactive while the component is added, so the key is already set
                // when it becomes active.
                place.SetActive(false);
                place.AddComponent<UXHighlightableElement>().HighlightKey = "ftue_gem_marker";
                place.SetActive(true);
            });
        }

        var closed = _game.Open(() => FtueRewardDialog.Display(4));
        Assert.Equal("Lucky roll!", _game.Text("Label"));
        _game.Run(1);
        // Closing with the back key must grant the gems just as a button would.
        _game.PressBack();
        _game.Run(2);
        Assert.True(closed.IsCompleted);
        Assert.Equal(before + 5, Gems);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_one_time_gift_is_granted_before_it_is_shown_and_only_once()
    {
        // The first game must be disposed here, because Dispose only reaches the one the field
        // holds at the end.
        _game.Dispose();
        _game = new(
            ("e_gift", new() { EntityTemplateId = Gift, Components = new() { SingleTimeGrant = new() { Grants = { Gem(150) } } } }),
            ("e_resource_collection_level", PlayerGame.Resource(KnownETs.ResourceCollectionLevel, max: 1000)));
        var closed = _game.Open(() => SingleTimeGrantDialog.Display(Gift));
        // The balance already includes the gift while the dialog is open: 100 at the start plus
        // 150.
        Assert.Equal((250, "150"), (Gems, _game.Text("QuantityLabel")));
        _game.Tap("CollectButton", times: 2);
        _game.Run(2);
        Assert.True(closed.IsCompleted);
        // For a gift already claimed, Display returns a completed task, and the balance stays at
        // 250.
        Assert.True(_game.Open(() => SingleTimeGrantDialog.Display(Gift)).IsCompleted);
        Assert.Equal(250, Gems);
        Assert.Empty(_game.Errors);
    }

    private static Grant Gem(int amount) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = amount };
}
