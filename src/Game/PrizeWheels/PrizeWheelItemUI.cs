/*
 * Fills the view of one wedge from its prize, once for each view that PrizeWheel creates, and
 * shows either the external offer, a chest or an icon.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The prize on one wedge.</summary>
public sealed class PrizeWheelItemUI : Component
{
    private static readonly Logger _log = Logger.For<PrizeWheelItemUI>();

    public TextLabel? AmountText;
    public Picture? ItemIcon;
    public TextLabel? TimerLabel;

    /// <summary>Has a look for each type of chest.</summary>
    public StateSwitch? ChestSwitch;

    /// <summary>Shown instead of everything else for an external offer.</summary>
    public SceneObject? MegaRewardsState;
    public bool IncludeX;

    public void Setup(PrizeWheelItem wedge, bool isMegaPrize)
    {
        var grant = wedge.Grant;
        AmountText.SafeSetText((IncludeX ? "x" : "") + StringUtils.FormatNumber(grant.GrantAmount));
        // Only expiring resources have a duration; other grants get an empty text, which replaces
        // whatever the label held.
        TimerLabel.SafeSetText(grant.GrantType == GrantType.ExpiringResourceGrant ? StringUtils.FormatTime(TimeSpan.FromSeconds(grant.ExpiringSeconds), 2) : "");
        MegaRewardsState.SafeSetActive(isMegaPrize);
        bool isChest = wedge.ChestType.Length > 0;
        // The offer takes precedence over a chest, though PrizeWheel only picks wedges without a
        // chest type for it.
        ChestSwitch?.SceneObject.SetActive(isChest && !isMegaPrize);
        if (isChest)
        {
            ChestSwitch.SafeSetState(wedge.ChestType);
        }

        AmountText.SafeSetActive(!isMegaPrize);
        TimerLabel.SafeSetActive(!isMegaPrize);
        // A chest wedge shows its chest instead of the icon, but keeps its amount and timer.
        ItemIcon.SafeSetActive(!isMegaPrize && !isChest);
        // An unknown subject costs only the icon update; the texts and visibility set above
        // remain.
        if (ET.Get(grant.GrantSubjectId) is null)
        {
            _log.Error("failed to get ET for prize wheel item");
        }
        else
        {
            ItemIcon.SafeSetIcon(grant).WrapErrors();
        }
    }
}
