/*
 * Plays through a growing number of finished matches and checks which feature announcement or
 * tutorial appears on the home screen. Begin signs in as a guest, starts a match and returns to
 * it. ComeHomeAfter needs that open match: it sets the match count, leaves, notes what opens,
 * finishes it and opens the match again for the next call. Other tests start at home with a given
 * count, or open the dialogs directly.
 */
namespace Studio.Game.Tests;

/// <summary>Announcements of unlocked features.</summary>
public sealed class NewFeaturesTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Newly_unlocked_features_are_announced_once_and_at_least_three_matches_apart()
    {
        string id = Begin();

        // Each step depends on the state that the previous one left, so the counts must run in
        // ascending order. ToList runs them all before the assertions.
        var news = Enumerable.Range(1, 15).Select(games => ComeHomeAfter(id, games)).ToList();

        // The first entry belongs to 1 match played. Announcements come after 1, 4, 10 and 13
        // matches, so the gaps are 3, 6 and 3.
        Assert.Equal(["e_ftue_tiles", "", "", "e_ftue_leagues", "", "", "", "", "", "AlbumEventIntroDialog", "", "", "e_ftue_events", "", ""], news);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Teams aren't announced. Their button has a badge until the player opens it.</summary>
    [Fact]
    public void The_teams_button_has_a_badge_until_the_player_opens_it()
    {
        _game.StartAtHome(matches: 9);
        _game.Run(2);
        Assert.Equal("!", Teams().BadgeText.Text);
        Assert.True(Teams().BadgeContainer.ActiveInHierarchy);

        _game.Tap(Teams().SceneObject);
        _game.WaitUntil(() => _game.Top is TeamDialog, 20, "The teams don't open");
        _game.GoHome();
        _game.Run(2);
        Assert.False(Teams().BadgeContainer.ActiveInHierarchy);

        // Looks the button up again on each call, so the last assertion reads the one in the bar
        // after the return home.
        FeatureButton Teams() => GameState.FeatureBar!.GetComponentInChildren<TeamHUDButton>(true)!.GetComponent<FeatureButton>()!;
    }

    [Fact]
    public void Experienced_players_get_no_announcements_of_features_unlocked_long_ago()
    {
        Begin();
        _game.GoHome();

        Assert.False(_game.Do(() =>
        {
            GameState.Player.PlayerStats = new() { GamesPlayed = 100 };

            // The race used to have no announcement, so it is shown to all players who haven't found the race yet.
            GameState.Player.Flags["RaceModeTutorialDialog_Seen"] = 1;
            return ServiceLocator.FtueUnlockingFeaturesManager.TryShowFeatureUnlockedDialog();
        }));
        // The feature must end up marked as seen although no dialog was shown for it, or it would
        // still be due later.
        _game.WaitUntil(() => FtueUnlockingFeaturesManager.HasSeenNewFeatureDialog(KnownETs.FeatureDecoration));
    }

    [Fact]
    public void Every_feature_announcement_closes_when_its_button_is_tapped()
    {
        _game.StartAtHome(matches: 60);
        foreach (var template in _game.Do(() => GameState.Player.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: false).ToList()))
        {
            // Features without a prompt, or whose first prompt names no dialog asset, have nothing
            // to display.
            if (template.Components.Feature.FeatureUnlockedPrompts.FirstOrDefault() is { DialogAsset.Path.Length: > 0 } prompt)
            {
                _game.Do(() => FeatureUnlockedDialog.Display(template.EntityTemplateId, prompt));
                _game.Tap("GreatButton");
                _game.Run(1);
                Assert.False(_game.Top is FeatureUnlockedDialog, $"{prompt.DialogAsset.Path} stays open");
                // The button may lead to another screen. That is left first, so each feature
                // starts from the home screen.
                if (_game.View is { } screen and not LobbyScreenView)
                {
                    _game.Do(screen.Back);
                }

                _game.GoHome();
            }
        }

        Assert.Empty(_game.Errors);
    }

    private string Begin()
    {
        _game.StartToScreen();
        _game.Tap("GuestButton");
        _game.Tap("SubmitButton");
        _game.WaitForTable();
        string id = _game.StartTurn(_ =>
        {
            var player = GameState.Player;
            // Set while the turn starts, so that these tutorials don't get in the way of the
            // announcements.
            player.Flags[MatchTutorials.MainFlag] = player.Flags[MatchTutorials.ReRollFlag] = -1;
            player.Flags["has_seen_letrix_new_feature"] = 1;
        }).Id;

        // The tutorial of the home screen comes first.
        _game.GoHome();
        _game.OpenMatch(id);
        return id;
    }

    /// <summary>
    /// Returns the name of the announcement or tutorial that opens after a match. Then finishes it, and leaves the screen that it led to.
    /// </summary>
    private string ComeHomeAfter(string matchId, int games)
    {
        // The count must be set before leaving the match, since coming home is what triggers an
        // announcement.
        _game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = games });
        _game.Leave();
        _game.Run(1);
        // A running tutorial script takes precedence over a dialog. For a dialog, the part of the
        // asset path after the last slash is used. The name must be read before the loop below
        // finishes the tutorial.
        string name = ServiceLocator.UXScripts.ActiveDriver?.ScriptName ?? _game.Top?.BaseParameters.AssetName.Split('/')[^1] ?? "";
        while (_game.FollowTutorial())
        {
            // The tutorial leads to the feature.
        }

        _game.Run(1);
        _game.GoHome();
        _game.OpenMatch(matchId);
        return name;
    }
}
