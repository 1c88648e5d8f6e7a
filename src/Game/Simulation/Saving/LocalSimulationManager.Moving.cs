using System.Globalization;
using Google.Protobuf;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>Moves the player record when the player gets a new id.</summary>
public sealed partial class LocalSimulationManager
{
    /// <summary>
    /// Moves the device's record to a new player id, which is assigned if the services have lost the account. The old file is kept. If moving fails,
    /// the start fails too and is retried next time, so that the player doesn't have to start over.
    /// </summary>
    /// <exception cref="IOException">The record can't be read or written at the moment.</exception>
    /// <exception cref="UnauthorizedAccessException">Access to the record is denied.</exception>
    public static void MovePlayer(long from, long to)
    {
        // Also transfer purchases, even if the record is lost.
        GameApp.Current.Store.MoveAccount(from.ToString(CultureInfo.InvariantCulture), to.ToString(CultureInfo.InvariantCulture));
        try
        {
            if (GameFile.Read(PlayerPath(from)) is not { } copy)
            {
                return;
            }

            var state = SaveState.Parser.ParseFrom(copy);
            var payload = new PlayerPayload(Environment.Current);
            var player = payload.Read(state.PayLoad);
            player.Id = to;
            foreach (var match in player.LocalMatches.Values.Select(match => match.GameState).Append(player.DuelJourneyLocalState?.GameState))
            {
                match?.MovePlayer(from, to);
            }

            if (File.Exists(PlayerPath(to)))
            {
                GameFile.SetAside(PlayerPath(to), "replaced");
            }

            state.PayLoad = ByteString.CopyFrom(payload.Write(player));
            GameFile.WriteWhole(PlayerPath(to), state.ToByteArray());
            _log.Warn($"The services no longer have player {from}. Copied the local save to the new player {to}");
        }
        catch (Exception e) when (e is not (IOException or UnauthorizedAccessException) or InvalidProtocolBufferException)
        {
            _log.Error($"Failed to copy the save of player {from} to the new player {to}: {e}");
        }
    }
}
