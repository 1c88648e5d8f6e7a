using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Microsoft.Data.Sqlite;
using Studio.Game;

namespace Studio.Backend;

/// <summary>Stores player records and runs batches of commands on them. Each batch is applied completely or not at all, and only once.</summary>
internal sealed class CommandService(Database database, TimeProvider time) : IPlayerData
{
    /// <summary>Limits the size because each batch reads and writes the whole record, while all other changes wait.</summary>
    private const int MaxRecordBytes = 1 << 20;

    /// <summary>
    /// Returns the encoded results. If a batch is repeated because its response was lost, the first response is returned again. If later batches have
    /// been applied since then, it is refused, since it would undo them.
    /// </summary>
    public Task<byte[]> Run(long playerId, PlayerCommandBatch batch) => database.Change(connection =>
    {
        Profiles.See(connection, playerId, time.GetUtcNow());
        return Run(connection, playerId, batch);
    });

    public void Forget(SqliteConnection connection, long playerId) =>
        connection.Run("DELETE FROM command_players WHERE player_id = $player", ("$player", playerId));

    private static byte[] Run(SqliteConnection connection, long playerId, PlayerCommandBatch batch)
    {
        var kept = connection.ReadOne(
            row => new
            {
                Record = (byte[])row[0],
                LastBatchId = row.GetString(1),
                LastResult = (byte[])row[2],
                SessionId = row.GetString(3),
                SequenceId = row.GetInt32(4),
            },
            "SELECT record, last_batch_id, last_result, session_id, sequence_id FROM command_players WHERE player_id = $player",
            ("$player", playerId));
        if (kept?.LastBatchId == batch.Header.BatchId)
        {
            return Tell(PlayerCommandBatchResult.Parser.ParseFrom(kept.LastResult), Player.Parser.ParseFrom(kept.Record));
        }

        if (kept?.SessionId == batch.Commands[0].Header.SessionId && batch.Commands[0].Header.SequenceId <= kept.SequenceId)
        {
            return new PlayerCommandBatchResult().ToByteArray();
        }

        var player = kept is null ? MakePlayer(playerId) : Player.Parser.ParseFrom(kept.Record);
        var result = Run(player, batch);
        if (!result.AllSuccessful)
        {
            return result.ToByteArray();
        }

        connection.Run(
            "INSERT OR REPLACE INTO command_players VALUES ($player, $record, $batch, $result, $session, $sequence)",
            ("$player", playerId), ("$record", player.ToByteArray()), ("$batch", batch.Header.BatchId), ("$result", result.ToByteArray()),
            ("$session", batch.Commands[^1].Header.SessionId), ("$sequence", batch.Commands[^1].Header.SequenceId));
        return Tell(result, player);
    }

    /// <summary>
    /// Adds the player record to the response if the game has requested it. The stored result doesn't contain the record, because it is large and
    /// already stored.
    /// </summary>
    private static byte[] Tell(PlayerCommandBatchResult result, Player player)
    {
        if (result.Results.LastOrDefault(one => one.InitialHandshakeResult is not null) is { } handshake)
        {
            handshake.InitialHandshakeResult.PlayerState = player;
        }

        return result.ToByteArray();
    }

    private static PlayerCommandBatchResult Run(Player player, PlayerCommandBatch batch)
    {
        var batchResult = new PlayerCommandBatchResult { Header = batch.Header.Clone() };
        // The response needs no tokens.
        batchResult.Header.SessionToken = batchResult.Header.AccountSessionToken = "";
        bool isAccepted = true;
        foreach (var command in batch.Commands)
        {
            var result = new PlayerCommandResult { ForCommand = command.Header, CreatedOn = Now };
            result.Successful = isAccepted = CommandRules.Apply(command, player, result);
            batchResult.Results.Add(result);
            if (!isAccepted)
            {
                result.ErrorMessage = $"The service doesn't run {command.PlayerCommandInternalCase} commands";
                break;
            }
        }

        isAccepted &= player.CalculateSize() <= MaxRecordBytes;
        batchResult.AllSuccessful = isAccepted;
        return batchResult;
    }

    private static Player MakePlayer(long playerId) => new()
    {
        Id = playerId,
        InstallDate = Now,
        LastEntityId = 1000,
        PlayerHistory = new(),
        Subscriptions = new(),
        GlobalRngSeed = (uint)Random.Shared.Next(int.MaxValue - 1),
    };

    private static Timestamp Now => Timestamp.FromDateTimeOffset(DateTimeOffset.UtcNow);
}
