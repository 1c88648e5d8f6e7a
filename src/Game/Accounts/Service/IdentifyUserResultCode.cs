namespace Studio.Game;

/// <summary>What was found out about who plays.</summary>
public enum IdentifyUserResultCode
{
    NewInstall,
    HasUserAccountButNoneActive,
    HasUserAccountButNoActiveGameAccount,
    ActiveAccount,
    ErrorOccurred,
}
