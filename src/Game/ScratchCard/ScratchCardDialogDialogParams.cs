namespace Studio.Game;

/// <summary>Parameters of <see cref="ScratchCardDialog"/>. The result is returned when it closes.</summary>
public sealed class ScratchCardDialogDialogParams : BaseDialogParams<bool>
{
    public ScratchCardDialogDialogParams()
    {
        AssetName = "UI/ScratchCard/" + nameof(ScratchCardDialog);
        Result = true;
    }

    public required int EntityTemplateId { get; init; }
}
