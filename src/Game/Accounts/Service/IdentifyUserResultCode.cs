namespace Studio.Game;

/// <summary>The result of identifying the player.</summary>
public enum IdentifyUserResultCode
{
    NewInstall,
    HasUserAccountButNoneActive,
    HasUserAccountButNoActiveGameAccount,
    ActiveAccount,
    ErrorOccurred,
}
