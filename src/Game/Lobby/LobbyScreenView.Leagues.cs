namespace Studio.Game;

// The ways into the league's tab.
public sealed partial class LobbyScreenView
{
    private LeagueManager? _league;

    /// <summary>Opens the league's tab, where the lobby is what the player sees.</summary>
    /// <param name="source">What led there.</param>
    public static void OpenLeagues(string source) => Current?.OnLeaguesButtonClicked(source);

    public void OnLeaguesButtonClicked(string source)
    {
        if (LeaguesTabButton?.Contents is LeaguesTabContent leagues && Feature.IsUnlocked(KnownETs.FeatureLeagues))
        {
            leagues.StatsSource = source;
            LeaguesTabButton.BadgeContainer.SafeSetActive(false);
            LeaguesTabButton.OnClicked();
        }
    }

    /// <summary>A season may end while the lobby is open.</summary>
    private void FollowLeague(LeagueManager? league)
    {
        if (_league is not null)
        {
            _league.OnMyProfileUpdated -= OnLeagueUpdated;
        }

        _league = league;
        if (league is not null)
        {
            league.OnMyProfileUpdated += OnLeagueUpdated;
        }
    }

    private void OnLeagueUpdated(PlayerProfile me) => ShowLeagueDot();

    /// <summary>The dot tells of leagues that were never seen, or of a season that has ended.</summary>
    private void ShowLeagueDot()
    {
        bool isNew = ServiceLocator.Leagues is { IsRegistered: true } leagues && (LeagueTutorialDialog.IsDue || leagues.GetFirstUnclaimedReward() is not null);
        LeaguesTabButton?.ShowBadge(isNew ? 1 : 0);
    }

    private void OnLeaguesTabButtonClicked() => OnLeaguesButtonClicked("tab_bar");
}
