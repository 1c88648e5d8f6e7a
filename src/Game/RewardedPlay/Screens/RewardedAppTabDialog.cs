namespace Studio.Game;

/// <summary>Shows the tab of rewarded play over the current screen.</summary>
public sealed class RewardedAppTabDialog : BaseDialog<RewardedAppTabDialogParams>
{
    public RewardedTabContent Tab = null!;

    public static Task Display() => new RewardedAppTabDialogParams().Open();

    /// <summary>The back key first closes the list of gift cards, if it is open.</summary>
    public override void OnEscapePressed()
    {
        if (!Tab.OnEscapePressed())
        {
            Close();
        }
    }

    protected override void Show() => Tab.Display();

    protected override void BeforeClose() => Tab.Unsubscribe();
}
