namespace Studio.Game;

/// <summary>Manages promotions of the company's other games. The services send them at the start.</summary>
public sealed class XPromoManager
{
    /// <summary>The promotions that were running when the player's record was loaded.</summary>
    private readonly List<XPromo> _allXpromos = [];

    private string _rawJson = "";

    /// <summary>Stores the data from the services. It is parsed once the player's record is loaded.</summary>
    public void Init(string payload)
    {
        _rawJson = payload;
        _allXpromos.Clear();
    }

    public void OnPlayerLoaded() => _allXpromos.AddRange(ServiceNews.ReadAll(_rawJson, XPromo.Parse).Where(promo => promo.IsLive));

    /// <summary>
    /// Returns the first promotion that can be shown now, or null. Promotions that the player has accepted, or has seen recently, are skipped.
    /// </summary>
    public XPromo? GetXPromo()
    {
        var player = GameState.Player;
        long now = (long)GameTime.Now.ToUnixTime();
        return !Feature.IsUnlocked(KnownETs.FeatureXPromo) ? null : _allXpromos.Find(promo =>
            promo.IsLive
            && promo.IsCountryAllowed()
            && (promo.Requirements is null || ServiceLocator.Requirements.CheckVisibleAndUnlocked(promo.Requirements, player, GameTime.Now))
            && !player.ClaimedXpromos.Contains(promo.Id)
            && now - player.XpromoCooldown.GetValueOrDefault(promo.Id) >= promo.CooldownSeconds);
    }

    /// <summary>Returns true if the player opens the promoted game's page.</summary>
    public Task<bool> Display(XPromo promo) => XPromoDialog.Display(promo);
}
