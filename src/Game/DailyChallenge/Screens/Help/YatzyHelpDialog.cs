namespace Studio.Game;

/// <summary>Explains one rule of a board with rows to fill, in a single sentence.</summary>
public abstract class YatzyHelpDialog : BaseDialog<YatzyHelpDialogParameters>
{
    public TextLabel HelpText = null!;

    protected override void Show()
    {
        SetFlagCommand.Create(Parameters.SeenFlag, 1).Enqueue().WrapErrors();
        HelpText.Text = Loc.alize(GetType().Name.ToLowerInvariant() + "_text", "score", StringUtils.FormatNumber(Parameters.TargetSum));
    }
}
