namespace Studio.Game;

/// <summary>The answer is true when the player has connected.</summary>
public sealed class FacebookConnectPromptDialogParams : BaseDialogParams<bool>
{
    public FacebookConnectPromptDialogParams() => AssetName = "UI/Accounts/" + nameof(FacebookConnectPromptDialog);
}
