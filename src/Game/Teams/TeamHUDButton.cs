namespace Studio.Game;

/// <summary>The button that opens the player's team, or the search for one.</summary>
public sealed class TeamHUDButton : FeatureBarButton
{
    private static readonly Logger _log = Logger.For<TeamHUDButton>();

    /// <summary>Replaces the icon while the player is in a team.</summary>
    public TeamEmblem Emblem = null!;

    private string _emblem = "";

    private static GameTeamManager Teams => ServiceLocator.Teams;

    public override int FeatureEtid => KnownETs.FeatureTeams;

    /// <summary>The number of requests to join, gifts and event prizes that are pending.</summary>
    protected override int BadgeCount => ServiceLocator.Events.CheckForClaimableEvents(checkTeamEvents: true).Count + (Teams.MyTeam is not { } team
        ? 0
        : (Teams.CurrentPlayerIsAtLeastOfficer ? team.PendingRequests.Count : 0) + Teams.NumOutstandingClicks);

    public override bool CanShow() => Teams.Enabled && base.CanShow();

    public override void Render()
    {
        base.Render();
        string emblem = Teams.MyTeam?.Emblem ?? "";
        if (_emblem != emblem)
        {
            _emblem = emblem;
            GetComponent<FeatureButton>()?.Icon.SafeSetActive(emblem.Length == 0);
            Emblem.LoadEmblem(emblem.Length > 0 ? 1 : 0, emblem).WrapErrors();
        }
    }

    public override async Task OnClicked()
    {
        if (ServiceLocator.Social.Profiles.Me is { } me && (me.GuildId < 1 || me.GuildId == Teams.MyTeam?.TeamId))
        {
            await TeamDialog.Display();
            return;
        }

        _log.Warn("The player's team was not loaded, or has changed");
        AlertDialog.Display(Loc.alize("guild_load_failed_title"), Loc.alize("guild_load_failed_body")).WrapErrors();
        Teams.Refresh().WrapErrors();
    }
}
