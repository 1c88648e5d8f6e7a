/*
 * Fills one page of the dialog from a message and handles its button. MOTDDialog calls Layout when
 * it adds the page, before anything else, since the other methods read the message and the reward
 * flight stored there. Give grants the gift, either from Layout for RewardOnOpen or from a button
 * click, and then redraws the check mark and button. After a Claim click that grants a gift, the
 * flight plays and Claimed tells the dialog to move on.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The page of one message. Its parts depend on the template type.</summary>
public sealed class MOTDLayoutTemplate : Component
{
    private static readonly Logger _log = Logger.For<MOTDLayoutTemplate>();

    /// <summary>The template type that this page is for.</summary>
    public MOTDTemplateType ForTemplate;
    public TextLabel BodyText = null!;
    public SceneObject ActionButton = null!;
    public TextLabel ActionLabel = null!;
    public Picture? Image;
    public SceneObject? LoadingState;

    /// <summary>Shown if the picture can't be loaded.</summary>
    public SceneObject? NoImage;
    public SceneObject? RewardsSection;
    public SceneObject? RewardCheckMark;
    public TextLabel? CurrencyAmount;
    public TextLabel? CurrencyRewardLabel;
    public RectTransform? IconContainer;

    private RewardFlight _flight = null!;

    /// <summary>Raised when the player has claimed the gift and its animation has ended.</summary>
    public event Action? Claimed;

    public MOTD MOTD { get; private set; } = null!;

    /// <summary>Fills the page, marks the message as seen, and grants the gift if it doesn't need a tap.</summary>
    public void Layout(MOTD motd, RewardFlight flight)
    {
        (MOTD, _flight) = (motd, flight);
        // MOTDDialog.AddPage reads HasBeenSeen before it calls Layout, because this command could
        // make a new message look old.
        if (!motd.HasBeenSeen)
        {
            MarkMOTDSeenCommand.Create(motd.Id).Enqueue().WrapErrors();
        }

        BodyText.Text = motd.Body;
        if (motd.ActionText.Length > 0)
        {
            ActionLabel.Text = motd.ActionText;
        }

        ShowReward();
        ShowState();
        if (motd.RewardOnOpen && motd.HasGift)
        {
            Give().WrapErrors();
        }

        ShowImage().WrapErrors();
    }

    public void Count(StatsAction action) => Stats.Count(
        action,
        (StatsProp.motd_id, MOTD.Id),
        (StatsProp.template, MOTD.Template.ToString()),
        (StatsProp.action_type, MOTD.ActionType.ToString()),
        (StatsProp.action_url, MOTD.ActionUrl));

    private void ShowReward()
    {
        bool isShown = MOTD.ShowRewardsSection && MOTD.Grants.Count > 0;
        RewardsSection.SafeSetActive(isShown);
        if (isShown && IconContainer is not null)
        {
            // Only the first grant is displayed, though Give passes the whole list. The count
            // check in isShown keeps index 0 valid.
            CurrencyAmount.SafeSetText(StringUtils.FormatNumber(MOTD.Grants[0].GrantAmount));
            CurrencyRewardLabel.SafeSetText(MOTD.RewardsLabel);
            ServiceLocator.UI.SetIcon(IconContainer, MOTD.Grants[0]).WrapErrors();
        }
    }

    private void ShowState()
    {
        RewardCheckMark.SafeSetActive(MOTD.HasBeenRewarded);
        // A Claim button disappears once the gift is rewarded, while Support and URL buttons stay.
        ActionButton.SetActive(MOTD.ActionType != MOTDActionType.None && !(MOTD.ActionType == MOTDActionType.Claim && MOTD.HasBeenRewarded));
    }

    private async Task ShowImage()
    {
        if (Image is null)
        {
            return;
        }

        Image.SceneObject.SetActive(false);
        NoImage.SafeSetActive(false);
        // An address that fails the check is not requested and ends like a failed load: a warning
        // is logged and NoImage is shown.
        var picture = WebPage.IsSafe(MOTD.ImageUrl) ? await ServiceLocator.ImageCache.LoadImage(MOTD.ImageUrl) : null;
        if (IsDestroyed)
        {
            return;
        }

        if (picture is null)
        {
            _log.Warn($"Failed to fetch texture from {MOTD.ImageUrl}");
        }

        LoadingState.SafeSetActive(false);
        Image.Sprite = picture;
        Image.SceneObject.SetActive(picture is not null);
        NoImage.SafeSetActive(picture is null);
    }

    private async Task OnActionButtonClicked()
    {
        Count(StatsAction.motd_click);
        // The gift comes with whatever action the button has, so a URL message grants it before
        // opening the link. Once it is rewarded, later clicks run only the action.
        if (MOTD.HasGift)
        {
            await Give();
            if (MOTD.ActionType == MOTDActionType.Claim)
            {
                ServiceLocator.Sound.PlayClip("CashRegister");
                // Awaited before Claimed, because the dialog may close itself in response.
                await _flight.SendAll(IconContainer);
                Claimed?.Invoke();
            }
        }

        if (MOTD.ActionType == MOTDActionType.Support)
        {
            await SupportEmail.Prompt(GameConstants.AppDisplayName + " Feedback");
        }
        else if (MOTD.ActionType == MOTDActionType.URL)
        {
            WebPage.Open(MOTD.ActionUrl);
        }
    }

    /// <summary>Grants the gift. The command grants it only once. The displayed balance changes when the gift's animation has played.</summary>
    private async Task Give()
    {
        // What was given joins the flight even if the page was destroyed during the wait; only the
        // redraw is skipped then.
        _flight.Add((await MarkMOTDRewardedCommand.Create(MOTD.Id, MOTD.Grants).Enqueue()).Given);
        if (!IsDestroyed)
        {
            ShowState();
        }
    }
}
