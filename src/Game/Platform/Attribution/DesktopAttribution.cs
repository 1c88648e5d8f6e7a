namespace Studio.Game;

/// <summary>Reports only to the game's own services. On desktops no advert leads to the game, so tests and developers set the attribution.</summary>
public sealed class DesktopAttribution : IAttributionPartner
{
    private const string Name = "Adjust";

    private readonly Dictionary<string, object?> _parameters = [];

    public event Action<AdAttribution>? Changed;

    public AdAttribution? Current { get; private set; }

    /// <summary>The names of all reported events.</summary>
    public List<string> Tracked { get; } = [];

    /// <summary>The simulated answer to the tracking permission prompt. Real desktops don't ask.</summary>
    public Func<Task<bool>> TrackingAnswer { get; set; } = static () => Task.FromResult(false);

    public string DeviceId => GameApp.Current.Device.UniqueIdentifier;

    /// <summary>Simulates that the player found the game through an advert.</summary>
    public void ComeBy(AdAttribution attribution)
    {
        Current = attribution;
        Changed?.Invoke(attribution);
    }

    public void Start(string appToken, bool isSandbox) => SetParameter("is_sandbox", isSandbox.ToString());

    public void Track(string token, double amount = 0, string currency = "USD", string? transactionId = null)
    {
        Tracked.Add(token);
        Report("attributed_event", token, amount, currency, transactionId);
    }

    public void TrackAdRevenue(AdInfo info) => Report("attributed_advert", info.AdUnitId, info.Revenue, "USD", null);

    public Task<bool> AskToTrack() => TrackingAnswer();

    public void SetParameter(string name, string value) => _parameters[name] = value;

    private void Report(string name, string token, double amount, string currency, string? transactionId)
    {
        var properties = new Dictionary<string, object?>(_parameters) { ["token"] = token };
        if (amount > 0)
        {
            (properties["amount"], properties["currency"]) = (amount, currency);
        }

        if (transactionId is not null)
        {
            properties["transaction_id"] = transactionId;
        }

        ReportOutboxes.Current[Name].Add(name, properties, currency == "USD" ? amount : 0);
    }
}
