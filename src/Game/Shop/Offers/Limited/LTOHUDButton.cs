/*
 * Shows one running offer and opens its dialog when clicked. Init must run first, because the
 * state properties and the click handler read the state it stores.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The button of an active limited-time offer on the home screen, with the remaining time and the discount.</summary>
public sealed class LTOHUDButton : Component
{
    public TextLabel? TimeRemainingLabel;
    public TextLabel? DiscountLabel;
    public LTOPresentationComponents? Presentation;

    private LTOState _state = null!;

    /// <summary>
    /// An offer without an expiry date is never expired, as comparing null gives false.
    /// </summary>
    public bool Expired => _state.ExpiresOn?.ToDateTime() < GameTime.Now;

    /// <summary>
    /// The start is derived as expiry minus duration: an offer of three days that ends in 2.5 days
    /// began 12 hours ago, so this is true.
    /// </summary>
    public bool IsFirstDay =>
        _state.ExpiresOn?.ToDateTime().AddSeconds(-ET.Get(_state.EntityTemplateId)!.Components.Lto.DurationSeconds) > GameTime.Now.AddDays(-1);

    public bool Completed => !_state.CanStillPurchase;

    public void Init(LTOState state)
    {
        _state = state;
        var offer = GameState.Player.GetEntityTemplateById(state.EntityTemplateId)!.Components.Lto;
        if (state.ExpiresOn is { } end)
        {
            Countdown.Begin(TimeRemainingLabel, end.ToDateTime(),
                () => TimeRemainingLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, "lto_expired"));
        }

        DiscountLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, offer.DiscountKey);
        Presentation.Live()?.SetPresentation(offer.Presentation);
    }

    public Task OnClick()
    {
        GetComponentInParent<BaseHUDButton>()?.EndTurn();
        return LTOPromptDialog.Display(_state.EntityTemplateId);
    }
}
