using Studio.Engine;

namespace Studio.Game;

/// <summary>The page of a message. Which parts it has depends on the look.</summary>
public sealed class MOTDLayoutTemplate : Component
{
    private static readonly Logger _log = Logger.For<MOTDLayoutTemplate>();

    /// <summary>The look that it is for.</summary>
    public MOTDTemplateType ForTemplate;
    public TextLabel BodyText = null!;
    public SceneObject ActionButton = null!;
    public TextLabel ActionLabel = null!;
    public Picture? Image;
    public SceneObject? LoadingState;

    /// <summary>Stands for a picture that doesn't come.</summary>
    public SceneObject? NoImage;
    public SceneObject? RewardsSection;
    public SceneObject? RewardCheckMark;
    public TextLabel? CurrencyAmount;
    public TextLabel? CurrencyRewardLabel;
    public RectTransform? IconContainer;

    private RewardFlight _flight = null!;

    /// <summary>The player has taken the gift, and has seen it fly.</summary>
    public event Action? Claimed;

    public MOTD MOTD { get; private set; } = null!;

    /// <summary>Fills the page, notes that the player sees it, and gives what is given for that.</summary>
    public void Layout(MOTD motd, RewardFlight flight)
    {
        (MOTD, _flight) = (motd, flight);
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
            CurrencyAmount.SafeSetText(StringUtils.FormatNumber(MOTD.Grants[0].GrantAmount));
            CurrencyRewardLabel.SafeSetText(MOTD.RewardsLabel);
            ServiceLocator.UI.SetIcon(IconContainer, MOTD.Grants[0]).WrapErrors();
        }
    }

    private void ShowState()
    {
        RewardCheckMark.SafeSetActive(MOTD.HasBeenRewarded);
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
        if (MOTD.HasGift)
        {
            await Give();
            if (MOTD.ActionType == MOTDActionType.Claim)
            {
                ServiceLocator.Sound.PlayClip("CashRegister");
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

    /// <summary>The command gives nothing twice. Purses count the gift when the page has shown it.</summary>
    private async Task Give()
    {
        _flight.Add((await MarkMOTDRewardedCommand.Create(MOTD.Id, MOTD.Grants).Enqueue()).Given);
        if (!IsDestroyed)
        {
            ShowState();
        }
    }
}
