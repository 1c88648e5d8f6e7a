namespace Studio.Game;

/// <summary>Asks for the developers' settings.</summary>
public sealed class DeveloperDialogParams : DeveloperToolParams
{
    public DeveloperDialogParams() => AssetName = "UI/DevTools/" + nameof(DeveloperSettingsDialog);
}
