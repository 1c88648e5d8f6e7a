/*
 * Shows one member's profile and offers two actions on that member. Both buttons go through Do,
 * which asks for confirmation, runs the given team manager call behind a loading screen and closes
 * the dialog.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Lets officers remove a member, and the leader hand over the leadership.</summary>
public sealed class EditTeamMemberDialog : BaseDialog<EditTeamMemberDialogParams>
{
    public PlayerProfileWidget Profile = null!;
    public TextLabel ScreenNameText = null!;
    public TextLabel LevelLabel = null!;
    public TextLabel LastSeenLabel = null!;
    public SceneObject LeaderButton = null!;

    private static GameTeamManager Teams => ServiceLocator.Teams;

    /// <summary>
    /// Alternating placeholder names and values for the localized texts. The team name is empty if
    /// the player has no team.
    /// </summary>
    private string[] Names =>
        ["playerName", Parameters.Profile.ScreenNameWithoutSuffix, "teamName", Teams.MyTeam?.TeamNameWithoutSuffix ?? ""];

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(TeamMember member, PlayerProfile profile) => new EditTeamMemberDialogParams { Member = member, Profile = profile }.Open();

    protected override void Show()
    {
        var profile = Parameters.Profile;
        Profile.Setup(profile);
        ScreenNameText.Text = profile.ScreenNameWithoutSuffix;
        LevelLabel.Text = PlayerProfile.DescribeLevel(profile.Level);
        LastSeenLabel.Text = profile.LastSeenLocalized;
        // Leadership can't be offered to a bot, and only the current leader can give it away.
        LeaderButton.SetActive(Teams.IsLeader && !profile.IsBot);
    }

    private Task OnMakeLeaderClicked() => Do("abdicate", "guild_make_leader", Teams.AbdicateLeadershipTo);

    private Task OnKickPlayerClicked() => Do("kick_player", "guild_remove_member", Teams.KickPlayer);

    /// <summary>
    /// The first argument is a key prefix: "kick_player" yields kick_player_header,
    /// kick_player_body and kick_player_loading_screen. The button argument is a complete key.
    /// </summary>
    private async Task Do(string texts, string button, Func<TeamMember, Task<bool>> action)
    {
        if (!await ConfirmDialog.DisplayAsync(
            ConfirmDisposition.Warning, Loc.alize(texts + "_header", Names), Loc.alize(texts + "_body", Names), Loc.alize(button), systemLayer: true))
        {
            return;
        }

        bool isDone = await LoadingScreen.During(Loc.alize(texts + "_loading_screen"), () => action(Parameters.Member));
        // Closes whether or not the action succeeded, so a failure is reported after this dialog
        // has been dismissed.
        Close();
        if (!isDone)
        {
            TeamDialog.TellFailure();
        }
    }
}
