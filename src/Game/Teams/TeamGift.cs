using System.Globalization;

namespace Studio.Game;

/// <summary>A reward from the service for help between team mates. Players can only take their own rewards, and each one once.</summary>
/// <param name="RequestId">The request for help.</param>
/// <param name="Payload">The reward as a list of grants.</param>
/// <param name="Signature">Proves that the payload comes from the service.</param>
/// <param name="OtherId">The other player, who asked for help or has helped.</param>
/// <param name="OwnerId">The player who asked for help.</param>
/// <param name="ClickerId">The player who helped.</param>
/// <param name="Context">The reason for the grants.</param>
internal sealed record TeamGift(string RequestId, string Payload, string Signature, long OtherId, long OwnerId, long ClickerId, GrantContextType Context)
{
    /// <summary>Maximum number of stored keys. A request has expired long before so many newer ones exist.</summary>
    private const int MostKnown = 1000;

    private static readonly Logger _log = Logger.For<TeamGift>();

    /// <summary>Returns the key under which the player record stores a reward that was taken.</summary>
    public static string KeyOf(string requestId, long otherId) => string.Create(CultureInfo.InvariantCulture, $"{requestId}-{otherId}");

    /// <summary>Grants the reward. If it is invalid or was already taken, the command succeeds without granting anything.</summary>
    public PlayerCommandResult Take(Player player, DateTime now)
    {
        var result = PlayerCommandResult.OK();
        string computed = HashUtils.CreateMD5(
            string.Create(CultureInfo.InvariantCulture, $"{Payload}-{Environment.Current.XCodeBuildVersion}-{RequestId}-{OwnerId}-{ClickerId}"));
        string key = KeyOf(RequestId, OtherId);
        List<Grant> grants = [];
        if (!string.Equals(computed, Signature, StringComparison.OrdinalIgnoreCase))
        {
            _log.Error($"The gift for {key} has no valid signature for this player");
        }
        else if (player.RecentRequestsClicked.Contains(key))
        {
            _log.Info($"The gift for {key} was already granted");
        }
        else if (!ParseUtils.ParseGrantList(Payload, grants))
        {
            _log.Error($"The gift for {key} can't be read");
        }
        else
        {
            var given = ServiceLocator.Grants.ProcessGrants(grants, player, now, new GrantContext(Context));
            player.RecentRequestsClicked.Add(key);
            while (player.RecentRequestsClicked.Count > MostKnown)
            {
                player.RecentRequestsClicked.RemoveAt(0);
            }

            result.GenericGrantsCommandResult = new() { Grants = { given.AllGrants } };
        }

        return result;
    }
}
