/*
 * Opens the help with its own seen flag; the class name determines both the asset path and the
 * text key.
 */
namespace Studio.Game;

/// <summary>Explains the bonus roll.</summary>
public sealed class YatzyBonusRollHelpDialog : YatzyHelpDialog
{
    public static Task<bool> Display() => new YatzyHelpDialogParameters(nameof(YatzyBonusRollHelpDialog)) { SeenFlag = "yatzy_bonus_roll_help_seen" }.Open();
}
