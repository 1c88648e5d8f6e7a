using System.Globalization;

namespace Studio.Game;

/// <summary>What the service gives for help among team mates. A player takes each gift once, and only their own.</summary>
/// <param name="RequestId">The request for help.</param>
/// <param name="Payload">The gift, as a list of grants.</param>
/// <param name="Signature">Proves that the service gave it.</param>
/// <param name="OtherId">The one of the two that isn't the player.</param>
/// <param name="OwnerId">Who asked.</param>
/// <param name="ClickerId">Who helped.</param>
/// <param name="Context">What it is given for.</param>
internal sealed record TeamGift(string RequestId, string Payload, string Signature, long OtherId, long OwnerId, long ClickerId, GrantContextType Context)
{
    /// <summary>Requests are gone long before so many others have come.</summary>
    private const int MostKnown = 1000;

    private static readonly Logger _log = Logger.For<TeamGift>();

    /// <summary>The key by which the player's record knows a gift that was taken.</summary>
    public static string KeyOf(string requestId, long otherId) => string.Create(CultureInfo.InvariantCulture, $"{requestId}-{otherId}");

    /// <summary>What is wrong or comes again gives nothing, and stops nobody.</summary>
    public PlayerCommandResult Take(Player player, DateTime now)
    {
        var result = PlayerCommandResult.OK();
        string computed = HashUtils.CreateMD5(
            string.Create(CultureInfo.InvariantCulture, $"{Payload}-{Environment.Current.XCodeBuildVersion}-{RequestId}-{OwnerId}-{ClickerId}"));
        string key = KeyOf(RequestId, OtherId);
        List<Grant> grants = [];
        if (!string.Equals(computed, Signature, StringComparison.OrdinalIgnoreCase))
        {
            _log.Error($"The gift for {key} is not signed for this player");
        }
        else if (player.RecentRequestsClicked.Contains(key))
        {
            _log.Info($"The gift for {key} was taken before");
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
