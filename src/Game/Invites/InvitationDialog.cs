namespace Studio.Game;

/// <summary>Shown after the player has opened a friend's invite link. Offers a match with the friend.</summary>
public sealed class InvitationDialog : BaseDialog<InvitationDialogParams>
{
    public PlayerProfileWidget Inviter = null!;
    public TextLabel BodyText = null!;

    /// <summary>Returns true if the player wants to play with the friend now.</summary>
    public static Task<bool> Display(PlayerProfile inviter) => new InvitationDialogParams { Inviter = inviter }.Open();

    protected override void Show()
    {
        Inviter.Setup(Parameters.Inviter);
        BodyText.Text = Loc.alize("invitation_body", "name", Parameters.Inviter.ScreenNameWithoutSuffix);
    }

    private void OnPlayClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
