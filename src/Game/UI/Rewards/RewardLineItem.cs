using Studio.Engine;

namespace Studio.Game;

/// <summary>A reward in a row of rewards: its icon and amount, and optionally a discount and a duration.</summary>
public sealed class RewardLineItem : Component, IRewardView
{
    /// <summary>The icon for time without adverts, which isn't a resource.</summary>
    public static readonly AssetRef AdFreeIcon = new() { Path = "icons/no-ads" };

    /// <summary>The icon for league points, which aren't a resource.</summary>
    public static readonly AssetRef LeagueCupIcon = new() { Path = "icons/trophy" };

    private static readonly Logger _log = Logger.For<RewardLineItem>();

    /// <summary>The object to hide if there is no reward. Defaults to the item itself.</summary>
    public SceneObject? Container;

    public TextLabel QuantityLabel = null!;
    public Picture? IconContainer;
    public SceneObject? DiscountContainer;
    public TextLabel? DiscountLabel;
    public SceneObject? TimerContainer;
    public TextLabel? TimerLabel;

    public Grant? Grant { get; private set; }

    /// <summary>Shows each reward in an item, and hides the remaining items. Rewards of the same kind are added up.</summary>
    public static void RenderAll(List<RewardLineItem> items, IEnumerable<Grant> rewards)
    {
        var shown = AddUp(rewards);
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Render(shown.ElementAtOrDefault(i));
        }

        if (shown.Count > items.Count)
        {
            _log.Error($"There is only space for {items.Count} rewards. Not shown: {string.Join(", ", shown.Skip(items.Count))}");
        }
    }

    /// <summary>Shows a grant, or hides the item if it is null. For a loot table, shows its largest possible reward.</summary>
    public void Render(Grant? grant)
    {
        Grant = grant;
        (Container ?? SceneObject).SetActive(grant is not null);
        if (grant is not null && !RenderGrant(grant) && grant.GrantType == GrantType.LootTableGrant)
        {
            Render(BestOf(grant.GrantSubjectId));
        }
    }

    /// <summary>Shows twice the amount, after the reward has been doubled.</summary>
    public void ShowDoubled()
    {
        if (Grant is { } grant && IsAmount(grant))
        {
            RenderGrant(new(grant) { GrantAmount = 2 * grant.GrantAmount });
            QuantityLabel.Transform.SafeSetScale(1.5f);
            QuantityLabel.Transform.ScaleTo(1, 1).Ease(Ease.InSine);
        }
    }

    public void CleanUp() => IconContainer.Live()?.SceneObject.DestroyAllChildren();

    /// <summary>Adds up the amounts of rewards of the same kind.</summary>
    public static List<Grant> AddUp(IEnumerable<Grant> rewards)
    {
        var sums = new List<Grant>();
        foreach (var reward in rewards)
        {
            if (IsAmount(reward) && sums.Find(sum => reward.Equals(new Grant(sum) { GrantAmount = reward.GrantAmount })) is { } same)
            {
                same.GrantAmount += reward.GrantAmount;
            }
            else
            {
                sums.Add(new(reward));
            }
        }

        return sums;
    }

    /// <summary>Returns true if the grant has an amount that can be doubled.</summary>
    private static bool IsAmount(Grant grant) =>
        grant.GrantType is GrantType.ResourceGrant or GrantType.LeagueScoreGrant or GrantType.ExpiringResourceGrant or GrantType.ExtendAdFreeGrant;

    private static Grant? BestOf(int lootTableEtid) =>
        ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateById(lootTableEtid)?.Components?.LootTable?.Rolls
            .Where(roll => roll.RollCount != 0)
            .SelectMany(roll => roll.Outcomes)
            .SelectMany(outcome => outcome.Grants)
            .MaxBy(grant => grant.GrantAmount);

    private bool RenderGrant(Grant grant)
    {
        DiscountContainer.SafeSetActive(false);
        TimerContainer.SafeSetActive(false);
        TimerLabel.SafeSetText("");
        switch (grant.GrantType)
        {
            case GrantType.ResourceGrant:
                ShowAmount("reward_amount", grant.GrantAmount);
                break;
            case GrantType.RandomResourceGrant:
                ShowAmount("reward_amount", grant.MaxAmount);
                break;
            case GrantType.LeagueScoreGrant:
                ShowAmount("reward_amount", ServiceLocator.Leagues.GetPointsOf(grant, includeBooster: true));
                IconContainer.SafeSetIcon(LeagueCupIcon).WrapErrors();
                return true;
            case GrantType.ExtendAdFreeGrant:
                ShowAmount("hour_amount", grant.GrantAmount / 60);
                IconContainer.SafeSetIcon(AdFreeIcon).WrapErrors();
                return true;
            case GrantType.ExpiringResourceGrant:
                ShowAmount("reward_amount", grant.GrantAmount);
                ShowTime(grant);
                break;
            case GrantType.DiscountedResourceGrant:
                QuantityLabel.Text = "";
                ShowTime(grant);
                DiscountContainer.SafeSetActive(true);
                DiscountLabel.SafeSetText(LocalizationSheet.Shop, "shop_percent_off", "percent", StringUtils.FormatNumber(grant.GrantAmount));
                break;
            case GrantType.MegaRewardGrant:
                QuantityLabel.Text = "";
                IconContainer.SafeSetIcon(grant.OverrideIcon).WrapErrors();
                return true;
            case GrantType.AlbumCardPackGrant:
                QuantityLabel.Text = Loc.alize("album_pack");
                break;
            default:
                return false;
        }

        IconContainer.SafeSetIcon(grant.GrantSubjectId).WrapErrors();
        return true;
    }

    private void ShowAmount(string key, int amount) => QuantityLabel.Text = Loc.alize(key, "amount", StringUtils.FormatNumber(amount));

    private void ShowTime(Grant grant)
    {
        TimerLabel.SafeSetText($"{grant.ExpiringSeconds / 60}:00");
        TimerContainer.SafeSetActive(true);
    }
}
