using Studio.Engine;

namespace Studio.Game;

/// <summary>A gift card that the player can order, with its minimum balance.</summary>
public sealed class RewardedAppCashOutProductView : Component
{
    /// <summary>The icon of cards without a picture of their own.</summary>
    private const string UnknownIcon = "tremendous";

    public TextLabel NameText = null!;
    public TextLabel MinimumText = null!;

    /// <summary>Its states are the game's own pictures, named after the card ids.</summary>
    public StateSwitch IconSwitch = null!;

    /// <summary>The partner's picture of the card.</summary>
    public Picture Logo = null!;

    /// <summary>The default logo, kept because this view is reused for other cards.</summary>
    private Sprite? _anyCard;

    private GiftCardChoice _choice = null!;
    private Action _cashedOut = null!;

    /// <param name="choice">The card.</param>
    /// <param name="cashedOut">Called after an attempt to order the card, whether or not it succeeded.</param>
    public void Init(GiftCardChoice choice, Action cashedOut)
    {
        (_choice, _cashedOut) = (choice, cashedOut);
        bool isOwn = ServiceLocator.RewardedPlay.Config!.RewardGiftCardConfig.UseCustomProductIcons && IconSwitch.HasState(choice.Id);
        IconSwitch.SafeSetState(isOwn ? choice.Id : UnknownIcon);
        NameText.Text = choice.Name;
        MinimumText.Text = Loc.alize("rewarded_minimum", "amount", StringUtils.FormatDollars(choice.MinPennies));
        string? logo = isOwn ? null : choice.Product?.GetLogo();
        Logo.Sprite = _anyCard ??= Logo.Sprite;
        Logo.SafeSetActive(isOwn || choice.Product is null || logo is not null);
        if (logo is not null && WebPage.IsSafe(logo))
        {
            LoadLogo(logo).WrapErrors();
        }
    }

    private async Task LoadLogo(string address)
    {
        var shown = _choice;
        if (await ServiceLocator.ImageCache.LoadImage(address) is { } picture && this.Exists() && _choice == shown)
        {
            Logo.Sprite = picture;
        }
    }

    private async Task OnClicked()
    {
        if (GameState.RewardedUser!.USDPenniesBalance < _choice.MinPennies)
        {
            await AlertDialog.Display(Loc.alize("rewarded_oops"), Loc.alize("rewarded_too_little_for_card"));
        }
        else if (await RewardedAppCashoutDialog.Display(_choice))
        {
            _cashedOut();
        }
    }
}
