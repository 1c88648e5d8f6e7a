namespace Studio.Game;

/// <summary>Shows the rewards for goals and tasks that the player didn't claim in time, so they were granted automatically.</summary>
public sealed class UncollectedGoalsDialog : BaseDialog<UncollectedGoalsDialogParams>
{
    /// <summary>The views of the rewards. There are more than there are kinds of rewards.</summary>
    public List<ShopBundleSingleItem> Rewards = [];

    public static bool ShouldDisplay() => AchievementsManager.GetUnseenPay().Count > 0;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display()
    {
        var paid = AchievementsManager.GetUnseenPay();
        return new UncollectedGoalsDialogParams { Grants = paid, Flight = new(paid) }.Open();
    }

    protected override void Show()
    {
        ServiceLocator.Sound.PlayClip("DailyPuzzleCollect");
        for (int i = 0; i < Rewards.Count; i++)
        {
            Rewards[i].SceneObject.SetActive(i < Parameters.Grants.Count && Rewards[i].Load(Parameters.Grants[i], includeX: false));
        }
    }

    protected override void BeforeClose()
    {
        AchievementsManager.SetPaySeen(Parameters.Grants).WrapErrors();
        Parameters.Flight.SendAll(Rewards).WrapErrors();
    }
}
