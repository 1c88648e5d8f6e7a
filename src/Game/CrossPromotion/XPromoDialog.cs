using Studio.Engine;

namespace Studio.Game;

/// <summary>Promotes another game. Players who accept receive a gift, and the game's page opens.</summary>
public sealed class XPromoDialog : BaseDialog<XPromoDialogParams>
{
    private static readonly Logger _log = Logger.For<XPromoDialog>();

    /// <summary>Everything in the dialog except the loading indicator.</summary>
    public SceneObject Content = null!;
    public SceneObject LoadingState = null!;
    public Picture Image = null!;
    public TextLabel HeaderText1 = null!;
    public TextLabel HeaderText2 = null!;
    public TextLabel RewardPrefix = null!;
    public TextLabel RewardSuffix = null!;
    public TextLabel RewardCTA = null!;
    public TextLabel ButtonText = null!;

    /// <summary>Only shown if there is a gift.</summary>
    public SceneObject Reward = null!;
    public TextLabel InlineRewardAmount = null!;
    public RectTransform InlineIconContainer = null!;

    private bool _didClickOk;

    private XPromo XPromo => Parameters.XPromo;

    /// <summary>Returns true if the player opens the game's page.</summary>
    public static Task<bool> Display(XPromo promo) => new XPromoDialogParams { XPromo = promo, AssetName = promo.Prefab }.Open();

    protected override void Show()
    {
        RecordXPromoImpressionCommand.Create(XPromo.Id).Enqueue().WrapErrors();
        Count(StatsAction.xpromo_viewed);
        Content.SetActive(false);
        Load().WrapErrors();
    }

    protected override void BeforeClose()
    {
        if (!_didClickOk)
        {
            Count(StatsAction.xpromo_dismissed);
        }
    }

    /// <summary>Loads the picture. Closes the dialog if that fails.</summary>
    private async Task Load()
    {
        var picture = WebPage.IsSafe(XPromo.SplashImage) ? await WhileOpen(ServiceLocator.ImageCache.LoadImage(XPromo.SplashImage)) : null;
        if (picture is null)
        {
            _log.Warn("Failed to load splash image for xpromo, auto closing");
            Close();
            return;
        }

        Image.Sprite = picture;
        LoadingState.SetActive(false);
        Content.SetActive(true);
        HeaderText.Text = XPromo.TitleText;
        (HeaderText1.Text, HeaderText2.Text) = (XPromo.HeaderText1, XPromo.HeaderText2);
        (RewardPrefix.Text, RewardSuffix.Text, RewardCTA.Text) = (XPromo.RewardPrefix, XPromo.RewardSuffix, XPromo.RewardCTA);
        ButtonText.Text = XPromo.ButtonText;
        Reward.SetActive(XPromo.Grants.Count > 0);
        if (XPromo.Grants is [var gift, ..])
        {
            InlineRewardAmount.Text = StringUtils.FormatNumber(gift.GrantAmount);
            await ServiceLocator.UI.SetIcon(InlineIconContainer, gift);
        }
    }

    /// <summary>The gift's animation plays while the page opens, so players find it in their balance when they return.</summary>
    private async Task OnOkClicked()
    {
        if (_didClickOk)
        {
            return;
        }

        _didClickOk = Parameters.Result = true;
        Parameters.Flight.Add((await ClaimXPromoRewardCommand.Create(XPromo.Id, XPromo.Grants).Enqueue()).Given);
        Count(StatsAction.xpromo_clicked);
        WebPage.Open(XPromo.ActionUrl);
        if (!IsClosed)
        {
            ServiceLocator.Sound.PlayClip("CashRegister");
            await WhileOpen(Parameters.Flight.SendAll(InlineIconContainer));
            Close();
        }
    }

    private void Count(StatsAction action) => Stats.Count(action, (StatsProp.id, XPromo.Id), (StatsProp.for_app_id, XPromo.ToAppId));
}
