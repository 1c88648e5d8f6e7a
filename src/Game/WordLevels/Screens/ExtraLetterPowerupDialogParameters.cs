namespace Studio.Game;

/// <summary>Asks whether the player wants one more letter.</summary>
public sealed class ExtraLetterPowerupDialogParameters : BaseDialogParams<bool>
{
    public ExtraLetterPowerupDialogParameters() => AssetName = "UI/WordLevels/" + nameof(ExtraLetterPowerupDialog);
}
