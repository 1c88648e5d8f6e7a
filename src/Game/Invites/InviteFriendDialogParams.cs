namespace Studio.Game;

/// <summary>Asks for the ways to invite friends.</summary>
public sealed class InviteFriendDialogParams : BaseDialogParams<bool>
{
    public InviteFriendDialogParams() => AssetName = "UI/Profiles/" + nameof(InviteFriendDialog);
}
