using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the received rewards one after the other, and lets them fly to the resource counters.</summary>
public sealed class IAPCelebrationDialog : BaseDialog<IAPCelebrationDialogParams>
{
    private const float RowSeconds = 0.5f;
    private const float RowStep = 0.35f;
    private const int MostInLine = 3;

    /// <summary>The number of lines that fit at full size. With more lines, the rewards are scaled down.</summary>
    private const int RoomyLines = 2;

    public ShopBundleSingleItem RewardItemTemplate = null!;

    /// <summary>The lines that contain the rewards, from top to bottom.</summary>
    public List<SceneObject> ItemContainer = [];
    public RectTransform Lines = null!;

    /// <summary>Fades in after all rewards have appeared.</summary>
    public CanvasGroup? TextObj2;

    private readonly List<ShopBundleSingleItem> _rewards = [];
    private bool _canClose;

    /// <summary>
    /// Shows grants that the player has already received. Completes when the player has closed the dialog and opened any card packs among them.
    /// </summary>
    public static async Task<bool> Display(IEnumerable<Grant> grants, bool isSystemDialog)
    {
        var all = grants.ToList();
        bool isSeen = await (all is [var only]
            ? SingleRewardCelebrationDialog.Display(only, "", isSystemDialog)
            : new IAPCelebrationDialogParams { Grants = SortGrants(all), IsSystemDialog = isSystemDialog, Flight = new(all) }.Open());
        await CardPackDialog.Display(all);
        return isSeen;
    }

    /// <inheritdoc cref="Display(IEnumerable{Grant}, bool)"/>
    public static Task<bool> Display(int resourceEtid, int amount, bool isSystemDialog) =>
        Display([Grant.OfResource(resourceEtid, amount)], isSystemDialog);

    /// <summary>Sorts the visible grants: ad-free time first, then gems, then the rest in their original order. Omits counters.</summary>
    public static List<Grant> SortGrants(IList<Grant> grants)
    {
        var shown = ServiceLocator.Grants.GetRequirementPassingGrants(grants).Where(grant => grant.GrantType != GrantType.CounterGrant).ToList();
        Grant?[] first =
        [
            shown.Find(grant => grant.GrantType == GrantType.ExtendAdFreeGrant),
            shown.Find(grant => grant.GrantSubjectId == KnownETs.Gems),
        ];
        return [.. first.OfType<Grant>(), .. shown.Where(grant => !first.Any(other => ReferenceEquals(other, grant)))];
    }

    /// <summary>Ignores the back key at first, to avoid closing the dialog by accident.</summary>
    public override void OnEscapePressed()
    {
        if (_canClose)
        {
            Close();
        }
    }

    protected override void Show()
    {
        foreach (var grant in Parameters.Grants)
        {
            var item = RewardItemTemplate.SceneObject.Clone(ItemContainer[0]).GetComponent<ShopBundleSingleItem>()!;
            if (item.Load(grant, includeX: true))
            {
                _rewards.Add(item);
            }
            else
            {
                item.SceneObject.Destroy();
            }
        }

        SpreadOverLines();
        Reveal().WrapErrors();
    }

    protected override void BeforeClose() => Parameters.Flight.SendAll(_rewards).WrapErrors();

    private void SpreadOverLines()
    {
        int lines = Math.Clamp((_rewards.Count + MostInLine - 1) / MostInLine, 1, ItemContainer.Count);
        for (int i = 0; i < _rewards.Count; i++)
        {
            _rewards[i].SceneObject.SetParent(ItemContainer[i * lines / _rewards.Count]);
            _rewards[i].SceneObject.SetActive(true);
        }

        for (int i = lines; i < ItemContainer.Count; i++)
        {
            ItemContainer[i].SetActive(false);
        }

        Lines.SafeSetScale(MathF.Min(1, (float)RoomyLines / lines));
    }

    private async Task Reveal()
    {
        TextObj2.SafeSetAlpha(0);
        for (int i = 0; i < _rewards.Count; i++)
        {
            var reward = _rewards[i];
            float delay = 0.1f + RowStep * i;
            reward.Transform.SafeSetScale(0);
            reward.Transform.ScaleTo(1, RowSeconds).Ease(Ease.OutBack).Delay(delay);
            Tween.Call(delay, () => ServiceLocator.Sound.PlayClip("StarAppear")).On(reward);
        }

        await Wait(0.1);
        ServiceLocator.Sound.PlayClip("ChestOpen");
        await Wait(RowSeconds);
        _canClose = true;
        TextObj2?.FadeTo(1, 0.6f).Delay(RowStep * _rewards.Count);
    }
}
