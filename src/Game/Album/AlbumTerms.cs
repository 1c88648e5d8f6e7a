namespace Studio.Game;

/// <summary>Calculates when each album runs. After the last one, the first starts again, with the same pause as between the others.</summary>
internal sealed class AlbumTerms
{
    private readonly Dictionary<(int Etid, int Round), AlbumEventComponent> _repeated = [];
    private readonly Lazy<List<AlbumEventComponent>> _albums = new(() => Authored);
    private TimeSpan? _cycle;

    public static List<AlbumEventComponent> Authored =>
        [.. ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplatesByTag(EntityTag.AlbumEvent, includeAbstract: false)
            .Select(et => et.Components?.AlbumEvent).OfType<AlbumEventComponent>()];

    private TimeSpan Cycle => _cycle ??= FindCycle();

    /// <summary>Returns all albums, each with the dates of its latest run, or of its first one.</summary>
    public IEnumerable<AlbumEventComponent> GetAll(DateTime now) =>
        _albums.Value.Select(album => GetRound(album, now) is > 0 and var round ? Repeat(album, round) : album);

    /// <summary>Returns how often an album has started again.</summary>
    public int GetRound(int albumEtid, DateTime now) =>
        _albums.Value.Find(album => album.EventEtid == albumEtid) is { } album ? GetRound(album, now) : 0;

    private static DateTime GetStart(AlbumEventComponent album) => album.StartCalendarDate.ToDateTime().ToUniversalTime();

    private int GetRound(AlbumEventComponent album, DateTime now) =>
        Cycle > TimeSpan.Zero ? Math.Max((int)Math.Floor((now - GetStart(album)) / Cycle), 0) : 0;

    private TimeSpan FindCycle()
    {
        var starts = _albums.Value.Select(GetStart).Order().ToList();
        return starts.Count < 2 ? TimeSpan.Zero : starts[^1] - starts[0] + (starts[1] - starts[0]);
    }

    private AlbumEventComponent Repeat(AlbumEventComponent album, int round)
    {
        if (!_repeated.TryGetValue((album.EventEtid, round), out var repeated))
        {
            repeated = album.Clone();
            repeated.StartCalendarDate = Date.FromDateTime(GetStart(album) + (round * Cycle), DateType.Utc);
            repeated.EndCalendarDate = Date.FromDateTime(AlbumEventManager.GetEnd(album) + (round * Cycle), DateType.Utc);
            _repeated[(album.EventEtid, round)] = repeated;
        }

        return repeated;
    }
}
