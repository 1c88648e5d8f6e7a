namespace Studio.Game;

/// <summary>Explains the bonus for the upper rows.</summary>
public sealed class YatzyBonusHelpDialog : YatzyHelpDialog
{
    public static Task<bool> Display(int targetSum) => new YatzyHelpDialogParameters(nameof(YatzyBonusHelpDialog)) { SeenFlag = "yatzy_bonus_help_seen", TargetSum = targetSum }.Open();
}
