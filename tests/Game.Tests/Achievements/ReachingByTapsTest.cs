/*
 * Follows achievements through the whole game by tapping: from a banked die to the notice and the
 * claimed reward, and from an achievement to the screen where it can be pursued. Each test starts
 * its own game and changes player state only inside calls handed to that game. Because screens and
 * services react over several frames, the tests wait for a visible condition or run the game for a
 * while before they check anything.
 */
namespace Studio.Game.Tests;

/// <summary>A player taps the way from completing an achievement to its reward.</summary>
public sealed class ReachingByTapsTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_achievement_reached_by_a_turn_is_paid_once_even_after_a_restart()
    {
        _game.StartToScreen();
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitForTable();
        var points = Find("e_achievement_points");
        var (id, _) = _game.StartTurn(turn =>
        {
            var player = GameState.Player;
            player.Flags[MatchTutorials.MainFlag] = player.Flags[MatchTutorials.ReRollFlag] = -1;
            player.Flags["has_seen_achievements_tutorial"] = player.Flags["has_seen_achievements_new_feature"] = player.Flags["has_seen_letrix_new_feature"] = 1;
            player.PlayerStats = new() { GamesPlayed = 5 };
            // The score is so close to the next tier that banking a single one completes it, and
            // the index of -1 leaves that tier still to be announced.
            player.AchievementStates[points.EntityTemplateId] = new() { NotifTierIndex = -1, Score = 24_900 };
            turn.Dice.Add([1, 2, 3, 3, 4, 6]);
        });
        // The achievements have to be enabled and the two daily goals assigned before the turn is
        // banked, or the turn could come too early to count.
        _game.WaitUntil(() => ServiceLocator.Achievements.IsEnabled && ServiceLocator.Achievements.GetActiveGroupAchievements().Count == 2);
        _game.Leave();
        _game.GoHome();
        _game.OpenMatch(id);
        // The roll holds just one die that shows a 1, so First is unambiguous.
        _game.Tap(_game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>()).First(die => die.DiceValue == 1).SceneObject);
        _game.Tap("SubmitButton");

        // The achievement is announced at the table, without blocking anything.
        _game.WaitUntil(() => ServiceLocator.UI.SystemCanvas.GetComponentsInChildren<AchievementsNotificationDialog>().Any());
        Assert.False(ServiceLocator.UI.IsDialogOpen);
        _game.Run(1);
        _game.Reopen();

        _game.StartToScreen();
        // Looks the template up anew, as the restarted game has loaded its player again.
        points = Find("e_achievement_points");
        Assert.True(AchievementsManager.Of(points).IsClaimable);
        _game.GoHome();
        _game.Tap("AchievementsTabButton");
        int gems = Gems;
        _game.Tap("ClaimButton", times: 2);
        _game.Run(4);

        // Three gems and tier index 1 stand for one payment. A second tap that also paid would
        // raise the gems or the tier further.
        Assert.Equal((gems + 3, 1), (Gems, AchievementsManager.Of(points).TierIndex));
        Assert.Empty(_game.Errors);
    }

    /// <summary>The third win in a row can still be claimed, but the fourth must not be announced as the third.</summary>
    [Fact]
    public void An_achievement_notice_shows_the_most_recent_progress()
    {
        _game.StartAtHome(matches: 5);
        _game.Do(() => GameState.Player.AchievementStates[Find("e_achievement_win_streak").EntityTemplateId] = new() { NotifTierIndex = 0, Score = 4 });
        _game.Do(() => AchievementsNotificationDialog.Display().WrapErrors());
        // The notice has to name 4 wins, the current score, and any notice on display may be the
        // one that does.
        _game.WaitUntil(() => _game.FindAll<AchievementsNotificationDialog>().Any(notice => notice.NotifDesc.Text == "Win 4 matches in a row"), 10, "The fourth win is not announced");
    }

    [Fact]
    public void An_achievement_can_open_the_events_tab()
    {
        _game.StartAtHome(matches: 42);
        _game.Do(() => AchievementsUI.Follow("events_tab").WrapErrors());
        _game.WaitUntil(() => LobbyScreenView.Current!.EventsTabButton!.IsActive, 20, "The events are not shown");
    }

    /// <summary>Opened from a dialog above another screen; both must close.</summary>
    [Fact]
    public void Following_an_achievement_opens_its_screen_and_closes_the_open_dialogs()
    {
        _game.StartAtHome(matches: 5);
        _game.WaitUntil(() => ServiceLocator.Achievements.IsEnabled);
        OpenAchievements();
        _game.Do(() => AchievementsUI.Follow("tiles_tab").WrapErrors());
        // Waits for the lobby to be fully shown as well as for the tab, since the dialogs may only
        // be checked once the switch is complete.
        _game.WaitUntil(() => LobbyScreenView.Current is { State: ScreenState.Shown, CosmeticsTabButton.IsActive: true }, 20, "The dice are not shown");
        Assert.Null(_game.Top);

        _game.GoHome();
        // The first half ended on the dice tab, so the lobby is brought back to its home tab
        // before the achievements are opened again.
        _game.Do(() => LobbyScreenView.Current!.OnHomeButtonClicked());
        OpenAchievements();
        // Rows may lack a play button or hide it. The pattern rules out both null and inactive
        // buttons, so the tap lands on the first one a player could see.
        _game.Tap(_game.FindAll<AchievementUI>().Select(row => row.SceneObject.Find("PlayButton")).First(button => button is { ActiveInHierarchy: true })!);
        _game.WaitForTable();
        Assert.Null(_game.Top);
        Assert.Empty(_game.Errors);

        void OpenAchievements()
        {
            _game.Tap("ProfileButton");
            _game.Tap("AchievementsButton");
            _game.WaitUntil(() => _game.Top is AchievementsDialog or AchievementsTutorialDialog, 20, "The achievements do not open");
            _game.Run(1);
            // The tutorial may come up in place of the achievements. It is closed first, so that
            // callers find the list itself on top in either case.
            if (_game.Top is AchievementsTutorialDialog)
            {
                _game.PressBack();
                _game.Run(1);
            }
        }
    }

    private static int Gems => GameState.Player.GetResourceValue(KnownETs.Gems, GameTime.Now, includeExpiring: true);

    /// <summary>
    /// Reads the current player on each call, so it must run after the game has started. An unknown
    /// name isn't caught here.
    /// </summary>
    private static EntityTemplate Find(string name) => GameState.Player.GetEntityTemplateByNameThisIsExpensive(name)!;
}
