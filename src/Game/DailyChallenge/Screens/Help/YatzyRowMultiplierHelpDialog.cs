namespace Studio.Game;

/// <summary>Explains the rows whose points are multiplied.</summary>
public sealed class YatzyRowMultiplierHelpDialog : YatzyHelpDialog
{
    public static Task<bool> Display() => new YatzyHelpDialogParameters(nameof(YatzyRowMultiplierHelpDialog)) { SeenFlag = "yatzy_row_multiplier_help_seen" }.Open();
}
