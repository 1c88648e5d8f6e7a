namespace Studio.Game;

/// <summary>Asks for a scratch card. The answer comes when it closes.</summary>
public sealed class ScratchCardDialogDialogParams : BaseDialogParams<bool>
{
    public ScratchCardDialogDialogParams()
    {
        AssetName = "UI/ScratchCard/" + nameof(ScratchCardDialog);
        Result = true;
    }

    public required int EntityTemplateId { get; init; }
}
