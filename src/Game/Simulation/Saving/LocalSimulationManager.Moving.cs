using System.Globalization;
using Google.Protobuf;
using Studio.Services.CloudSave;

namespace Studio.Game;

/// <summary>How a record follows its player to another id.</summary>
public sealed partial class LocalSimulationManager
{
    /// <summary>
    /// Services that have lost an account know its player by a new id: what the device keeps of the old one is theirs. The old copy stays.
    /// </summary>
    public static void MovePlayer(long from, long to)
    {
        try
        {
            if (!File.Exists(PlayerPath(from)))
            {
                return;
            }

            var state = SaveState.Parser.ParseFrom(File.ReadAllBytes(PlayerPath(from)));
            var payload = new PlayerPayload(Environment.Current);
            var player = payload.Read(state.PayLoad);
            player.Id = to;
            foreach (var match in player.LocalMatches.Values.Select(match => match.GameState).Append(player.DuelJourneyLocalState?.GameState))
            {
                match?.MovePlayer(from, to);
            }

            if (File.Exists(PlayerPath(to)))
            {
                GameFile.Move(PlayerPath(to), PlayerPath(to) + ".replaced");
            }

            state.PayLoad = ByteString.CopyFrom(payload.Write(player));
            GameFile.WriteWhole(PlayerPath(to), state.ToByteArray());
            GameApp.Current.Store.MoveAccount(from.ToString(CultureInfo.InvariantCulture), to.ToString(CultureInfo.InvariantCulture));
            _log.Warn($"The services have lost player {from}, who goes on as {to}");
        }
        catch (Exception e)
        {
            _log.Error($"The record of player {from} can't follow them to {to}: {e}");
        }
    }
}
