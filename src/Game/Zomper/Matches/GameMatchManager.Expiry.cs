using System.Globalization;

namespace Studio.Game;

// Expiry of matches, and the notifications that warn players in time.
public sealed partial class GameMatchManager
{
    /// <summary>A match that never got past its first turn ends after 80 hours.</summary>
    private const int StaleSeconds = 288_000;

    /// <summary>
    /// The earliest possible time. Matches only end automatically if they have expired by this time, because the device's clock may be wrong.
    /// </summary>
    private static long SureNow => (long)ServiceLocator.Time.SureTime.ToUnixTime();

    /// <summary>True if the player whose turn it is should be reminded to move.</summary>
    public bool ExpiresSoon(Match m)
    {
        if (m.FormatConfiguration is not { EnableExpiry: true } format || m.LastMoveOn < 1 || !m.CanBeExpired || m.LocalMatch?.CanBeExpired() == false)
        {
            return false;
        }

        if (Now > m.LastMoveOn + format.ExpirySeconds)
        {
            return true;
        }

        var reminders = format.ExpiryReminders;
        int? threshold = reminders.Count switch
        {
            0 => null,
            1 => Service.ExpiryReminders is [var first, ..] ? first : reminders[0],
            _ => reminders[Math.Max(reminders.Count - 3, 0)],
        };
        return Now > m.LastMoveOn + threshold;
    }

    /// <summary>Ends matches that never really began, and all duels, which only last until the game is closed.</summary>
    public async Task TimeOutGames()
    {
        long now = SureNow;
        var open = AllMatches.Values.Where(match => match.Status != Match.MatchStatus_Complete).ToList();
        foreach (var match in open.Where(match => !match.IsDuelMatch && match.TurnCount <= 1
            && now - (match.LastMoveOn == 0 ? match.CreatedOn : match.LastMoveOn) >= StaleSeconds && !HasTimeLeft(match)))
        {
            await ConcedeMatch(match, isEarlyConcede: true);
        }

        foreach (var duel in open.Where(match => match.IsDuelMatch))
        {
            await ConcedeMatch(duel, isEarlyConcede: duel.TurnCount < 2);
        }
    }

    /// <summary>The match service extends matches after it was unavailable, and when a player requests more time.</summary>
    private static bool HasTimeLeft(Match match) => match.FormatConfiguration is { EnableExpiry: true } format && Now < match.LastMoveOn + format.ExpirySeconds;

    /// <summary>
    /// Gives up local matches that haven't been played for too long. This waits while the player is at a table, and until the player has seen the
    /// result of an ended season, which the next counted match would discard. Uses the earliest possible time, so that a wrong clock doesn't end a
    /// match.
    /// </summary>
    public async Task CheckAndConcedeExpiredLocalMatches()
    {
        if (!HasLocalBots || ServiceLocator.Zomper.MatchAtTable is not null)
        {
            return;
        }

        long doubted = Now - SureNow;
        var expired = GameState.Player.LocalMatches.Values
            .Where(match => match.CanBeExpired() && match.Status != Match.MatchStatus_Complete && match.SecondsTillExpires() + doubted < 1).ToList();
        int count = 0;
        for (; count < expired.Count && !ZomperGameManager.HasSeasonNews; count++)
        {
            bool isEarly = expired[count].TurnCount < 2;
            await ServiceLocator.Zomper.ConcedeMatch(expired[count].ToMatch(), isEarly, cancelled: isEarly, timedout: true);
        }

        if (count > 0)
        {
            TellOfLocalMatches();
        }
    }

    /// <summary>Notifies the screens that local matches have changed.</summary>
    internal void TellOfLocalMatches() => OnLocalMatchDataUpdate?.Invoke();

    /// <summary>Returns the notifications that the service sends to the player whose turn it is.</summary>
    public List<ExpiryNotification> GenerateExpiryMessages(Match match) => match.FormatConfiguration is { } format
        ? GenerateExpiryMessages(format, match.StakesAmount)
        : GenerateExpiryMessages(match.FormatName, match.StakesAmount);

    public List<ExpiryNotification> GenerateExpiryMessages(string format, int stakes) =>
        Service.Formats.GetValueOrDefault(format.Length > 0 ? format : GameFormatDefault) is { } rules ? GenerateExpiryMessages(rules, stakes) : [];

    public static List<ExpiryNotification> GenerateExpiryMessages(FormatConfiguration configuration, int stakes)
    {
        if (!configuration.EnableExpiry)
        {
            return [];
        }

        string kind = (stakes >= 1 ? "_stakes" : "") + (configuration.FormatName == "Fast" ? "_fast" : "");
        var reminders = configuration.ExpiryReminders;
        return
        [
            .. reminders.Select((delay, i) => new ExpiryNotification(
                delay,
                Loc.alize(FindKey(delay, kind)),
                Final: false,
                Loc.alize(i < reminders.Count - 2 ? "expiry_title_match_reminder" : "expiry_title_match_expiry"))),
            new(configuration.ExpirySeconds, Loc.alize("expiry_over"), Final: true, Loc.alize("expiry_title_match_expired")),
        ];
    }

    private static string FindKey(int delay, string kind)
    {
        string own = string.Create(CultureInfo.InvariantCulture, $"expiry_{delay}{kind}");
        return Loc.HasKey(LocalizationSheet.General, own) ? own : "expiry_generic" + kind;
    }
}
