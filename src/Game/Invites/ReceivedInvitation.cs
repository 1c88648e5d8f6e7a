using System.Globalization;

namespace Studio.Game;

/// <summary>
/// The invitation whose link the player has opened. It waits until the player is at home, also while the game starts anew, and leads from there
/// to a match with whoever has sent it.
/// </summary>
public sealed class ReceivedInvitation
{
    private const string Source = "invite_link";

    private static readonly Logger _log = Logger.For<ReceivedInvitation>();

    private long _inviter;
    private string _link = "";

    /// <summary>The player has not seen it yet.</summary>
    public bool IsWaiting => _inviter > 0;

    /// <summary>Keeps what an opened link says, if that is an invitation. It shows at once to a player who is at home.</summary>
    public bool Take(LinkActivation link)
    {
        if (link.Arguments.GetValueOrDefault("AppAction") != DeepLinkManager.DeepLinkAction_Invite)
        {
            return false;
        }

        if (!long.TryParse(link.Arguments.GetValueOrDefault("PlayerId"), CultureInfo.InvariantCulture, out _inviter))
        {
            _log.Info("An invitation names nobody");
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

    /// <summary>Tells the services that the link has been opened: whoever is new here has come by it.</summary>
    public void Report()
    {
        if (_link.Length > 0)
        {
            ServiceLocator.LinkManager.ClickLink(_link).WrapErrors();
            _link = "";
        }
    }

    /// <summary>Shows the inviter and the way to a match.</summary>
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
            // The game starts anew, as for each link that comes after a long pause.
        }

        _inviter = isDone || IsWaiting ? _inviter : inviter;
    }

    /// <returns>False when it is to come once more.</returns>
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

    /// <summary>Without it nobody knows who has sent the invitation, and no match begins: it waits until the player comes home again.</summary>
    private static Task<bool> HasLine() => ServiceLocator.Social.Chat.CheckLine();
}
