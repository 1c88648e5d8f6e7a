namespace Studio.Game;

/// <summary>Shows the pending subscriber rewards, in a chest or as a list.</summary>
public sealed class SubscriberRewardsDialog : BaseDialog<SubscriberRewardsDialogParams>
{
    public List<ShopBundleSingleItem> Rewards = [];
    public TextLabel BodyText = null!;

    private List<Grant> _given = [];

    /// <summary>Shows the pending rewards. Returns false immediately if there are none.</summary>
    public static Task<bool> DisplayIfRelevant() =>
        GameState.Player.CheckForSubscriberGrants(GameTime.Now) is null ? Task.FromResult(false) : Display();

    /// <summary>Completes when the player has received the rewards, or if there are none.</summary>
    public static Task<bool> Display() => SubscriberChestOverlayDialog.Display();

    protected override void Show()
    {
        if (GameState.Player.CheckForSubscriberGrants(GameTime.Now) is not { } due)
        {
            Close();
            return;
        }

        _given = due.Grants;
        ClaimSubscriberRewardsCommand.Create(due.GrantCount).Enqueue().WrapErrors();
        ServiceLocator.Sound.PlayClip("DailyPuzzleCollect");
        HeaderText.Text = Loc.alize("subscriber_rewards_title");
        BodyText.Text = Loc.alize("subscriber_rewards_body");
        Rewards.SafeSetActive(false);
        foreach (var (row, grant) in Rewards.Zip(_given))
        {
            row.SceneObject.SetActive(row.Load(grant, includeX: grant.GrantSubjectId == KnownETs.Gems, preferHeroIcon: true));
        }
    }

    protected override void AfterClose()
    {
        if (_given.Count > 0)
        {
            ShopDialog.CelebrateGrants(_given);
        }
    }
}
