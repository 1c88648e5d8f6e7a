namespace Studio.Game;

/// <summary>Parameters of <see cref="LTOPromptDialog"/>. Offers can define their own layout.</summary>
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
