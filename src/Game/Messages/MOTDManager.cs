namespace Studio.Game;

/// <summary>The messages of the day. They come from the services at the start, and from campaigns.</summary>
public sealed class MOTDManager
{
    private const int MostShown = 6;

    /// <summary>Sorted from new to old, followed by those of campaigns.</summary>
    private readonly List<MOTD> _allMotds = [];

    private string _rawJson = "";
    private bool _hasReminded;

    /// <summary>True if there is a new message or, once per session, a message with an unclaimed gift.</summary>
    public bool ShouldPrompt =>
        Feature.IsUnlocked(KnownETs.FeatureMOTD)
        && GetShownMOTDs().Any(motd => !motd.HasBeenSeen || (motd.HasGift && !_hasReminded));

    /// <summary>True if there is a new message with a gift. It is shown before other news.</summary>
    public bool HasNewGift => Feature.IsUnlocked(KnownETs.FeatureMOTD) && GetShownMOTDs().Exists(motd => motd is { HasGift: true, HasBeenSeen: false });

    /// <summary>Stores the data from the services. It is parsed once the player's record is loaded.</summary>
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

    /// <summary>Adds or replaces the message of a campaign. The services send it again with each connection.</summary>
    public void AddMOTD(MOTD motd)
    {
        _allMotds.RemoveAll(known => known.Id == motd.Id);
        _allMotds.Add(motd);
    }

    /// <summary>Returns the current messages for this player, including those already seen.</summary>
    public List<MOTD> GetRelevantMOTDs() =>
        [.. _allMotds.Where(motd => motd.IsRelevantToPlayer && motd.IsLive && !motd.IsExpired && motd.PassesRequirements)];

    /// <summary>
    /// Returns the messages to show. If there are too many, new ones and those with unclaimed gifts take priority. Their order doesn't change.
    /// </summary>
    public List<MOTD> GetShownMOTDs()
    {
        var relevant = GetRelevantMOTDs();
        var chosen = relevant.OrderByDescending(motd => !motd.HasBeenSeen || motd.HasGift).Take(MostShown).ToHashSet();
        return relevant.FindAll(chosen.Contains);
    }

    public void MarkShown() => _hasReminded = true;
}
