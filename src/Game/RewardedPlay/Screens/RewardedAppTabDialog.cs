namespace Studio.Game;

/// <summary>The tab of rewarded play above the screen that the player is on.</summary>
public sealed class RewardedAppTabDialog : BaseDialog<RewardedAppTabDialogParams>
{
    public RewardedTabContent Tab = null!;

    public static Task Display() => new RewardedAppTabDialogParams().Open();

    /// <summary>The back key leaves the gift cards first.</summary>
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
