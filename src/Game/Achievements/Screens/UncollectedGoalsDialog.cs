namespace Studio.Game;

/// <summary>Tells what goals and tasks have paid by themselves, because their day ended before the player collected it.</summary>
public sealed class UncollectedGoalsDialog : BaseDialog<UncollectedGoalsDialogParams>
{
    /// <summary>The views of the rewards, more than there are kinds of them.</summary>
    public List<ShopBundleSingleItem> Rewards = [];

    public static bool ShouldDisplay() => AchievementsManager.GetUnseenPay().Count > 0;

    /// <summary>Ends when the player has seen it.</summary>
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
