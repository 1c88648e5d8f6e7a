namespace Studio.Game;

/// <summary>Asks to cheer a new player.</summary>
public sealed class FtueRewardDialogParams : BaseDialogParams<bool>
{
    public FtueRewardDialogParams()
    {
        IsSystemDialog = true;
        Result = true;
    }

    /// <summary>Chooses the words.</summary>
    public required int Turn { get; init; }
}
