namespace Studio.Game;

/// <summary>Copies or mails the link by which friends come to the player.</summary>
public sealed class InviteFriendDialog : BaseDialog<DialogParams>
{
    /// <summary>What friends will read.</summary>
    public TextLabel Preview = null!;

    /// <summary>"loading" until there is a link, "ready", or "failed".</summary>
    public StateSwitch State = null!;

    private static PersonalInviteLinkManager Invites => ServiceLocator.PersonalInviteLinkManager;

    /// <summary>True when the player has copied or mailed the link.</summary>
    public static Task<bool> Display() => new DialogParams(nameof(InviteFriendDialog)).Open();

    protected override void Show() => Prepare().WrapErrors();

    /// <summary>A link that is over is made anew.</summary>
    private async Task Prepare()
    {
        State.State = "loading";
        if (!Invites.HasShareableLink)
        {
            // Whether a link came is seen below, whatever went wrong.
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

    /// <summary>Opens a mail with the text; without a mail program it can still be pasted. Mail programs take plain text only.</summary>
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
