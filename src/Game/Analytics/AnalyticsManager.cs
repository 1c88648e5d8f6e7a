namespace Studio.Game;

/// <summary>
/// Sends the player's actions to all analytics providers, preceded by any changed player properties. If a provider fails, the others still receive
/// everything, and the game continues.
/// </summary>
public sealed partial class AnalyticsManager
{
    private static readonly Logger _log = Logger.For<AnalyticsManager>();
    private readonly List<(IAnalyticsProvider Provider, IAnalyticsSampler Sampler)> _providers = [];

    public event Action<StatsAction, Dictionary<StatsProp, object?>>? Counted;

    public void Init()
    {
        // Until a player is signed in, a random id decides whether events are sent.
        var sampler = new UserPercentageAnalyticsSampler();
        sampler.SetUserId(Random.Shared.Next(10, int.MaxValue));
        AddProvider(new AmplitudeAnalyticsProvider(), sampler);
        AddProvider(new PellomarAnalyticsProvider(), new PermissiveAnalyticsSampler());
        if (!GameConstants.IsReleaseBuild)
        {
            AddProvider(new ConsoleAnalyticsProvider(), new EventPercentageAnalyticsSampler());
        }
    }

    public void AddProvider(IAnalyticsProvider provider, IAnalyticsSampler sampler)
    {
        _providers.Add((provider, sampler));
        _told.Clear();
        provider.Init(this);
        sampler.Init(this);
        DescribeSampling();
        DescribeDevice();
    }

    public void Count(StatsAction counter, Dictionary<StatsProp, object?>? properties)
    {
        properties ??= [];
        Counted?.Invoke(counter, properties);
        UpdateAllPlayerProperties();
        string action = counter.ToString();
        if (properties.TryGetValue(StatsProp.additional_source, out object? source) || properties.TryGetValue(StatsProp.source, out source))
        {
            properties[StatsProp.primary_source] = source;
        }

        Cull(action, properties);
        foreach (var (provider, sampler) in _providers)
        {
            if (sampler.ShouldFireCount(action, out float rate))
            {
                properties[StatsProp.sample] = rate;
                Guard(() => provider.Count(action, properties));
            }
        }
    }

    /// <summary>Applies the settings that choose which events are sent.</summary>
    public void LoadInstrumentationConfiguration(Dictionary<string, object?> settings)
    {
        _providers.ForEach(entry => Guard(() => entry.Provider.LoadInstrumentationConfiguration(settings, entry.Sampler)));
        DescribeSampling();
    }

    public void SetUserId(long id)
    {
        foreach (var (provider, sampler) in _providers)
        {
            Guard(() => provider.SetUserId(id));
            sampler.SetUserId(id);
        }

        DescribeSampling();
    }

    public void SetTokens(string? userSessionToken, string? gameSessionToken) => TellAll(provider => provider.SetTokens(userSessionToken, gameSessionToken));

    /// <summary>Reports which advert brought the player to the game.</summary>
    public void SetAttribution(AdAttribution attribution, string adid) => TellAll(provider => provider.SetAttribution(attribution, adid));

    public void LogInstall() => Tell(provider => provider.LogInstall());

    /// <summary>Reports a new day on which the player plays.</summary>
    public void LogDAU() => Tell(provider => provider.LogDAU());

    /// <summary>Reports the player's experiments, and the variant of each.</summary>
    public void LogPellomarExperiments(IReadOnlyDictionary<string, int> assignments) => TellAll(provider => provider.LogPellomarExperiments(assignments));

    public void Update()
    {
        ReportOutboxes.Current.Update();
        TellAll(static provider => provider.Update());
    }

    public void OnPause()
    {
        TellAll(static provider => provider.OnPause());
        ReportOutboxes.Current.Seal();
    }

    public void OnResume() => TellAll(static provider => provider.OnResume());

    /// <summary>Removes values that can't be sent. Enum values are replaced by their names.</summary>
    private static void Cull(string action, Dictionary<StatsProp, object?> properties)
    {
        // Changing or removing values is allowed while iterating over a dictionary.
        foreach (var (key, value) in properties)
        {
            if (value is int or long or float or double or string or bool)
            {
                continue;
            }

            if (value is Enum)
            {
                properties[key] = value.ToString();
                continue;
            }

            properties.Remove(key);
            if (value is null)
            {
                _log.Info($"stat contains null property value, culling prop: stat: {action} property: {key}");
            }
            else
            {
                _log.Error($"stat contains invalid property type, culling prop: stat: {action} property: {key} type: {value.GetType().Name}");
            }
        }
    }

    private static void Guard(Action tell)
    {
        try
        {
            tell();
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            _log.Error("An analytics provider failed: " + e);
        }
    }

    /// <summary>Reports a player's action to all providers, after updating the player properties.</summary>
    private void Tell(Action<IAnalyticsProvider> tell)
    {
        UpdateAllPlayerProperties();
        TellAll(tell);
    }

    private void TellAll(Action<IAnalyticsProvider> tell)
    {
        foreach (var (provider, _) in _providers)
        {
            Guard(() => tell(provider));
        }
    }
}
