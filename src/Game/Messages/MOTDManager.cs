namespace Studio.Game;

/// <summary>The messages of the day: those that the services announce at the start, and those of campaigns.</summary>
public sealed class MOTDManager
{
    private const int MostShown = 6;

    /// <summary>The newest first, then those of campaigns.</summary>
    private readonly List<MOTD> _allMotds = [];

    private string _rawJson = "";
    private bool _hasReminded;

    /// <summary>There is a message to show: a new one, or once in a session one whose gift was not taken.</summary>
    public bool ShouldPrompt =>
        Feature.IsUnlocked(KnownETs.FeatureMOTD)
        && GetShownMOTDs().Any(motd => !motd.HasBeenSeen || (motd.HasGift && !_hasReminded));

    /// <summary>A gift that the player has not heard of doesn't wait until all else is told.</summary>
    public bool HasNewGift => Feature.IsUnlocked(KnownETs.FeatureMOTD) && GetShownMOTDs().Exists(motd => motd is { HasGift: true, HasBeenSeen: false });

    /// <summary>Takes the services' text, which can be read when the player's record is there.</summary>
    public void Init(string payload)
    {
        _rawJson = payload;
        _allMotds.Clear();
    }

    public void OnPlayerLoaded()
    {
        _allMotds.AddRange(ServiceNews.ReadAll(_rawJson, MOTD.Parse));
        _allMotds.Sort((a, b) => b.LiveDate.CompareTo(a.LiveDate));
    }

    /// <summary>Adds the message of a campaign. The services tell of it each time they are reached.</summary>
    public void AddMOTD(MOTD motd)
    {
        _allMotds.RemoveAll(known => known.Id == motd.Id);
        _allMotds.Add(motd);
    }

    /// <summary>The messages for this player and this moment, also those seen before.</summary>
    public List<MOTD> GetRelevantMOTDs() =>
        [.. _allMotds.Where(motd => motd.IsRelevantToPlayer && motd.IsLive && !motd.IsExpired && motd.PassesRequirements)];

    /// <summary>Those that have a page: news and gifts that wait come before what the player knows, and all stand in their order.</summary>
    public List<MOTD> GetShownMOTDs()
    {
        var relevant = GetRelevantMOTDs();
        var chosen = relevant.OrderByDescending(motd => !motd.HasBeenSeen || motd.HasGift).Take(MostShown).ToHashSet();
        return relevant.FindAll(chosen.Contains);
    }

    public void MarkShown() => _hasReminded = true;
}
