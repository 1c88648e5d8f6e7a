namespace Studio.Game;

/// <summary>Copies or mails the player's link for inviting friends.</summary>
public sealed class InviteFriendDialog : BaseDialog<DialogParams>
{
    /// <summary>The message as friends will see it.</summary>
    public TextLabel Preview = null!;

    /// <summary>"loading" while the link is created, then "ready" or "failed".</summary>
    public StateSwitch State = null!;

    private static PersonalInviteLinkManager Invites => ServiceLocator.PersonalInviteLinkManager;

    /// <summary>Returns true if the player has copied or mailed the link.</summary>
    public static Task<bool> Display() => new DialogParams(nameof(InviteFriendDialog)).Open();

    protected override void Show() => Prepare().WrapErrors();

    /// <summary>Creates a new link if the current one has expired.</summary>
    private async Task Prepare()
    {
        State.State = "loading";
        if (!Invites.HasShareableLink)
        {
            // Errors are ignored here, because the code below checks whether there is a link.
            await WhileOpen(Task.WhenAny(Invites.MakeLink()));
        }

        State.State = Invites.HasShareableLink ? "ready" : "failed";
        Preview.Text = Invites.GetShareBody(PersonalInviteLinkManager.SourceCopy, html: false);
    }

    private async Task OnCopyClicked()
    {
        App.Host.Clipboard = Invites.GetShareBody(PersonalInviteLinkManager.SourceCopy, html: false);
        Note(PersonalInviteLinkManager.SourceCopy);
        await AlertDialog.Display(Loc.alize("invite_copied_title"), Loc.alize("invite_copied_body"));
        Close();
    }

    /// <summary>Opens an email with the message, or copies it if there is no mail app. Mail apps only accept plain text.</summary>
    private Task OnMailClicked()
    {
        string text = Invites.GetShareBody(PersonalInviteLinkManager.SourceEmail, html: false);
        if (!ServiceLocator.Mail.Compose(new MailMessage("", Loc.alize("invite_mail_subject"), text)))
        {
            return OnCopyClicked();
        }

        Note(PersonalInviteLinkManager.SourceEmail);
        Close();
        return Task.CompletedTask;
    }

    private void Note(string source)
    {
        Parameters.Result = true;
        ServiceLocator.LinkManager.LogSend(GameState.Player.InviteLink, PersonalInviteLinkManager.ShortSourceToLongSource(source)).WrapErrors();
    }
}
