using System.Collections.Concurrent;

namespace Studio.Backend;

/// <summary>
/// The latest records of matches that are being played. Each turn comes with all that were before it, and most come soon after the last:
/// to read and compare all of them again was a sixth of the work that a turn made.
/// </summary>
internal sealed class PlayedRecords
{
    private const long MaxBytes = 64 << 20;

    /// <summary>What the turns take in memory, beside their text.</summary>
    private const int BytesPerTurn = 1000;

    private readonly ConcurrentDictionary<string, PlayedRecord> _records = [];
    private long _bytes;

    /// <inheritdoc cref="PlayedRecord.Read"/>
    public PlayedRecord? Read(string matchId, byte[] json, bool isQuotedTwice) =>
        PlayedRecord.Read(json, isQuotedTwice, _records.GetValueOrDefault(matchId));

    /// <summary>Takes a record whose turns are being stored. Changes come one after another.</summary>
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

    /// <summary>A match is over.</summary>
    public void Remove(string matchId) => _bytes -= _records.TryRemove(matchId, out var last) ? SizeOf(last) : 0;

    private static int SizeOf(PlayedRecord record) => (record.TurnsText.Length * 3) + ((record.TurnCount + 1) * BytesPerTurn);
}
