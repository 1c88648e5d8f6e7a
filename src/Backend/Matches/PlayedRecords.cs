using System.Collections.Concurrent;

namespace Studio.Backend;

/// <summary>
/// Caches the latest records of running matches. Each record contains all previous turns, and usually arrives soon after the last one. Parsing and
/// comparing all turns again took a sixth of the time for handling a turn.
/// </summary>
internal sealed class PlayedRecords
{
    private const long MaxBytes = 64 << 20;

    /// <summary>The memory for a parsed turn, without its text.</summary>
    private const int BytesPerTurn = 1000;

    private readonly ConcurrentDictionary<string, PlayedRecord> _records = [];
    private long _bytes;

    /// <inheritdoc cref="PlayedRecord.Read"/>
    public PlayedRecord? Read(string matchId, byte[] json, bool isQuotedTwice) =>
        PlayedRecord.Read(json, isQuotedTwice, _records.GetValueOrDefault(matchId));

    /// <summary>Caches a record whose turns are being stored. Only called inside transactions, so never concurrently.</summary>
    public void Keep(PlayedRecord record)
    {
        Remove(record.MatchId);
        _bytes += SizeOf(record);
        if (_bytes > MaxBytes)
        {
            _records.Clear();
            _bytes = SizeOf(record);
        }

        _records[record.MatchId] = record;
    }

    /// <summary>Removes the record of a match that is over.</summary>
    public void Remove(string matchId) => _bytes -= _records.TryRemove(matchId, out var last) ? SizeOf(last) : 0;

    private static int SizeOf(PlayedRecord record) => (record.TurnsText.Length * 3) + ((record.TurnCount + 1) * BytesPerTurn);
}
