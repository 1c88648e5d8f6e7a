namespace Studio.Game;

/// <summary>Asks whether the player wants a running offer. An offer can bring a layout of its own.</summary>
public sealed class LTOPromptDialogParams : BaseDialogParams<bool>
{
    public LTOPromptDialogParams(int entityTemplateId)
    {
        EntityTemplateId = entityTemplateId;
        AssetName = ET.Get(entityTemplateId)?.Components?.Lto?.Presentation?.DialogPath is { Length: > 0 } own ? own : "UI/Offers/" + nameof(LTOPromptDialog);
        IsSystemDialog = true;
    }

    public int EntityTemplateId { get; }
}
