namespace Studio.Game;

/// <summary>Recommends other games of the same makers, which the services announce at the start.</summary>
public sealed class XPromoManager
{
    /// <summary>The recommendations that ran when the player's record was read.</summary>
    private readonly List<XPromo> _allXpromos = [];

    private string _rawJson = "";

    /// <summary>Takes the services' text, which can be read when the player's record is there.</summary>
    public void Init(string payload)
    {
        _rawJson = payload;
        _allXpromos.Clear();
    }

    public void OnPlayerLoaded() => _allXpromos.AddRange(ServiceNews.ReadAll(_rawJson, XPromo.Parse).Where(promo => promo.IsLive));

    /// <summary>The first that the player may see now: not followed yet, and not shown lately.</summary>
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

    /// <summary>True when the player follows the recommendation.</summary>
    public Task<bool> Display(XPromo promo) => XPromoDialog.Display(promo);
}
