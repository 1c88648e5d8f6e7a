using System.Globalization;
using Google.Protobuf;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>How a record follows its player to another id.</summary>
public sealed partial class LocalSimulationManager
{
    /// <summary>
    /// Services that have lost an account know its player by a new id: what the device keeps of the old one is theirs. The old copy stays.
    /// Whoever can't be followed now must not begin anew: the start fails, and the next one tries again.
    /// </summary>
    /// <exception cref="IOException">The record can't be read or written now.</exception>
    /// <exception cref="UnauthorizedAccessException">It must not be.</exception>
    public static void MovePlayer(long from, long to)
    {
        // What was paid goes along, also where the record is lost.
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
            _log.Warn($"The services have lost player {from}, who goes on as {to}");
        }
        catch (Exception e) when (e is not (IOException or UnauthorizedAccessException) or InvalidProtocolBufferException)
        {
            _log.Error($"The record of player {from} can't follow them to {to}: {e}");
        }
    }
}
