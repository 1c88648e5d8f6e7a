namespace Studio.Game;

// Detects players who were paid for installing the game.
public sealed partial class AdjustManager
{
    private static readonly string[] _greatPlay = ["Greatplay", "GREATPLAY"];

    private static readonly string[] _payingNetworks =
    [
        "RA", "AA", "Adjoe", "Almedia", "AppSamurai", "AS", "Benjamin", "Bidease", "CC", "Copper", "Cop", "Exmox", "exmox", "Fluent", "GL", "BF",
        "BlindFerret", "KK", "KC", "MAF", "Mistplay", "Pogo", "PI", "Prodege", "prodege", "Prograd", "Revu", "SC", "Tapjoy", "taurusx", "Taurusx", "TA",
        "TP", "Vybs", .. _greatPlay, "MF", "Snakzy",
    ];

    private bool? _isIncentivizedDecision;

    /// <summary>True if the player was paid for installing the game. Once known, the value doesn't change until the next start.</summary>
    public bool IsIncentivized => _isIncentivizedDecision ?? (_attribution is null ? false : (_isIncentivizedDecision = ComesFrom(PayingNetworks)).Value);

    public bool IsGreatPlayIncentivized => ComesFrom(_greatPlay);

    private static string[] PayingNetworks =>
        ServiceLocator.RemoteConfiguration.GetString("incent_networks", "") is { Length: > 0 } names
            ? names.Split(',', StringSplitOptions.RemoveEmptyEntries)
            : _payingNetworks;

    private bool ComesFrom(string[] networks) => _attribution is { Network: var own } && networks.Any(name => own.Contains(name, StringComparison.Ordinal));
}
