using System.Globalization;

namespace Studio.Game;

/// <summary>
/// The invitation whose link the player has opened. It is kept until the player is on the home screen, even if the game restarts, and then offers a
/// match with the sender.
/// </summary>
public sealed class ReceivedInvitation
{
    private const string Source = "invite_link";

    private static readonly Logger _log = Logger.For<ReceivedInvitation>();

    private long _inviter;
    private string _link = "";

    /// <summary>True until the player has seen the invitation.</summary>
    public bool IsWaiting => _inviter > 0;

    /// <summary>Stores the invitation if the opened link is one. It is shown at once if the player is on the home screen.</summary>
    public bool Take(LinkActivation link)
    {
        if (link.Arguments.GetValueOrDefault("AppAction") != DeepLinkManager.DeepLinkAction_Invite)
        {
            return false;
        }

        if (!long.TryParse(link.Arguments.GetValueOrDefault("PlayerId"), CultureInfo.InvariantCulture, out _inviter))
        {
            _log.Info("An invitation link has no valid player id");
        }

        _link = link.Arguments.GetValueOrDefault("Link") ?? "";
        if (GameState.LoadComplete && !GameState.IsRestarting)
        {
            Report();
            if (LobbyScreenView.HasAttention)
            {
                Show().WrapErrors();
            }
        }

        return true;
    }

    /// <summary>Reports the opened link to the services, so that a new player is credited to the inviter.</summary>
    public void Report()
    {
        if (_link.Length > 0)
        {
            ServiceLocator.LinkManager.ClickLink(_link).WrapErrors();
            _link = "";
        }
    }

    /// <summary>Shows the inviter and offers a match.</summary>
    public async Task Show()
    {
        long inviter = _inviter;
        _inviter = 0;
        if (inviter < 1 || inviter == GameState.Player.Id)
        {
            return;
        }

        bool isDone = false;
        try
        {
            isDone = await Show(inviter);
        }
        catch (OperationCanceledException)
        {
            // The game restarts, as it does for each link that is opened after a long pause.
        }

        _inviter = isDone || IsWaiting ? _inviter : inviter;
    }

    /// <returns>False if the invitation must be shown again later.</returns>
    private static async Task<bool> Show(long inviter)
    {
        var profiles = await ServiceLocator.Social.Profiles.LoadPlayerProfiles([inviter], anew: true);
        var profile = profiles.GetValueOrDefault(inviter);
        if (!LobbyScreenView.HasAttention || (profile is null && !await HasLine()))
        {
            return false;
        }

        if (profile is not { IsDeleted: false })
        {
            await AlertDialog.Display(Loc.alize("invitation_lost_title"), Loc.alize("invitation_lost_body"));
            return true;
        }

        return !await InvitationDialog.Display(profile) || await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(profile, Source) || await HasLine();
    }

    /// <summary>
    /// Returns whether the game is online. While offline, neither the inviter's profile nor a match can be loaded, so the invitation is kept until
    /// the player returns to the home screen.
    /// </summary>
    private static Task<bool> HasLine() => ServiceLocator.Social.Chat.CheckLine();
}
