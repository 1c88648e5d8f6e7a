namespace Studio.Game;

/// <summary>Explains how often the dice can be rolled.</summary>
public sealed class YatzyRollHelpDialog : YatzyHelpDialog
{
    public static Task<bool> Display() => new YatzyHelpDialogParameters(nameof(YatzyRollHelpDialog)) { SeenFlag = "yatzy_roll_help_seen" }.Open();
}
