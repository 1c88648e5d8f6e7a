/*
 * Shows one suggestion and starts a match against its bot when the player accepts. Setup binds the
 * suggestion that OnPlayClicked later uses, so it must run first.
 */
namespace Studio.Game;

/// <summary>A card that suggests an opponent.</summary>
public sealed class SuggestedMatchCarouselView : CarouselScrollerItem
{
    private const string Source = "suggested_lobby";

    /// <summary>The card's background colour, by number.</summary>
    public StateSwitch BgStateSwitch = null!;

    /// <summary>The statistic that the card highlights.</summary>
    public StateSwitch StateSwitch = null!;

    public PlayerProfileWidget PlayerProfile = null!;

    private SuggestedMatch? _suggestion;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        // Data of another type, or none, leaves this null; the widgets then keep their state and a
        // click does nothing.
        _suggestion = (cellData as CarouselScrollerItemData)?.SuggestedMatch;
        if (_suggestion is { } suggestion)
        {
            BgStateSwitch.SetState(suggestion.BackgroundId.ToString(System.Globalization.CultureInfo.InvariantCulture));
            StateSwitch.SetState(suggestion.Stat.ToString());
            PlayerProfile.Setup(suggestion.BotId);
        }
    }

    private async Task OnPlayClicked()
    {
        // The local copy keeps the clicked suggestion even if Setup binds another one during the
        // await. It is removed only once the match has begun, so a failed start leaves it in the
        // lobby.
        if (_suggestion is { } suggestion
            && ServiceLocator.Social.Profiles.GetCachedProfile(suggestion.BotId) is { } opponent
            && await ServiceLocator.Zomper.BeginPlayMatchWithPlayer(opponent, Source))
        {
            ServiceLocator.SuggestedMatchManager.RemoveSuggestedMatch(suggestion);
        }
    }
}
