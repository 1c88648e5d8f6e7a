namespace Studio.Game;

/// <summary>Sells an active limited-time offer. Closes when the offer expires.</summary>
public class LTOPromptDialog : SellingDialog<LTOPromptDialogParams>
{
    /// <summary>The contents of the offer, if it has a single product.</summary>
    public BundleContents? Goods;
    public TextLabel? IAPPurchaseLabel;
    public TextLabel TimeRemainingLabel = null!;
    public TextLabel? DiscountTextLabel;
    public TextLabel? DetailsTextLabel;
    public TextLabel? NormallyText;
    public LocalizationSheet NormallyLocSheet = LocalizationSheet.General;
    public string NormallyLocKey = "value_text";
    public LTOPresentationComponents? Presentation;

    private LTOState? _state;

    /// <summary>The offer as defined in the content.</summary>
    protected LimitedTimeOfferComponent Offer => ET.Get(Parameters.EntityTemplateId)!.Components.Lto;

    /// <summary>Completes when the dialog closes. Returns true if the player bought something.</summary>
    public static Task<bool> Display(int ltoEntityTemplateId) => new LTOPromptDialogParams(ltoEntityTemplateId).Open();

    protected override void Show()
    {
        base.Show();
        _state = GameState.Player.LtoState.GetValueOrDefault(Parameters.EntityTemplateId);
        if (_state is null)
        {
            Close();
            return;
        }

        Stats.Count(StatsAction.lto_view, (StatsProp.entity_template_name, ET.GetName(Parameters.EntityTemplateId)));
        HeaderText.SafeSetText(LocalizationSheet.IaplocalizationSheet, Offer.TitleKey);
        DiscountTextLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, Offer.DiscountKey);
        DiscountTextLabel?.SceneObject.Parent.SafeSetActive(Offer.IsWorthTrue);
        if (Offer.DetailsKey.Length > 0)
        {
            DetailsTextLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, Offer.DetailsKey);
        }

        if (_state.ExpiresOn is { } end)
        {
            Countdown.Begin(TimeRemainingLabel, end.ToDateTime(), () => TimeRemainingLabel.SafeSetText(LocalizationSheet.IaplocalizationSheet, "lto_expired"));
        }

        string normalPrice = Offer.IsWorthTrue ? Offer.GetOriginalValueString() : "";
        NormallyText.SafeSetActive(normalPrice.Length > 0);
        NormallyText.SafeSetText(NormallyLocSheet, NormallyLocKey, "localizedPrice", normalPrice);
        SetPurchaseDetails(_state);
        Presentation?.SetPresentation(Offer.Presentation);
        ServiceLocator.Sound.PlayClip("LTODialogPrompt");
    }

    /// <summary>Closes the dialog when the offer expires, but not during a payment.</summary>
    protected override void Update()
    {
        if (!IsClosed && _state?.ExpiresOn is { } end && end.ToDateTime() <= GameTime.Now && !ServiceLocator.Purchases.IsBuying)
        {
            Close();
        }
    }

    /// <summary>Shows the products and their prices.</summary>
    protected virtual void SetPurchaseDetails(LTOState state)
    {
        var product = ET.Get(Offer.IapEntityTemplateId)!.Components.Iap;
        Goods?.Show(Sort(product.Grants));
        ProductPrice.Show(IAPPurchaseLabel, product);
    }

    /// <summary>Returns the grants in the order in which they are shown.</summary>
    protected virtual IList<Grant> Sort(IList<Grant> grants) => grants;

    /// <summary>Buys a product of the offer. The offer ends when the product is delivered, even if the payment is delayed.</summary>
    protected Task BuyFromOffer(int productEtid) => Buy(new(productEtid, "lto_dialog")
    {
        TellsOfCancelling = true,
        Order = LTOManager.Order(Parameters.EntityTemplateId),
    });

    private Task OnPurchaseClicked() => BuyFromOffer(Offer.IapEntityTemplateId);
}
