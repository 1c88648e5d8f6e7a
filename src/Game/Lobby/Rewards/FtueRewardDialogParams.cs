namespace Studio.Game;

/// <summary>Parameters of <see cref="FtueRewardDialog"/>.</summary>
public sealed class FtueRewardDialogParams : BaseDialogParams<bool>
{
    public FtueRewardDialogParams()
    {
        IsSystemDialog = true;
        Result = true;
    }

    /// <summary>The number of the turn, which selects the text.</summary>
    public required int Turn { get; init; }
}
