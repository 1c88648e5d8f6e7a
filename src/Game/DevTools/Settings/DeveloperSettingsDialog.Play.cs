/*
 * Fills the play grid with tools that set up matches, bots, races and events. AddPlayButtons adds
 * fixed buttons and then one for each stakes table, which starts a bot match at that table's price
 * through PlayForGems. The other handlers enqueue commands, or read a service and show the answer.
 */
namespace Studio.Game;

// Tools for matches, races and events.
public sealed partial class DeveloperSettingsDialog
{
    private const int BotDelaySeconds = 60;
    private const int BotDelayLastsSeconds = 3600;

    private void AddPlayButtons()
    {
        AddButton(PlayGrid, "Matches", OnMatchDebugClicked);
        AddButton(PlayGrid, "Hard bot next", OnResetHardBotMatchCooldown);
        AddButton(PlayGrid, "Bots wait a minute", DelayBots);
        AddButton(PlayGrid, "Journey's boss", static () => AdminCommand.DuelJourneyBoss().Enqueue());
        AddButton(PlayGrid, "Race: save rivals", SaveRivals);
        AddButton(PlayGrid, "Past events", ShowPastEvents);
        AddButton(PlayGrid, "Word of the day", ShowWord);
        foreach (var table in ServiceLocator.GameStakes.AllTables)
        {
            // Declared inside the loop, so each button's lambda captures the price of its own
            // table.
            int price = table.Components.TableStakes.BuyIn;
            AddButton(PlayGrid, $"Table for {price} gems", () => Leave(() => PlayForGems(price)));
        }
    }

    private static void OnMatchDebugClicked() => MatchDebugDialog.Display();

    private static Task OnResetHardBotMatchCooldown() => Act("HardBotMatchCooldown");

    /// <summary>Makes the bots in all running matches take longer for their turns.</summary>
    private static async Task DelayBots()
    {
        // ToList takes a snapshot, because the loop awaits commands and a change to the matches
        // meanwhile would break the enumeration.
        foreach (var match in ServiceLocator.Matches.AllMatches.Values.Where(match => match.IsBotMatch).ToList())
        {
            await SetBotDelayCommand.Create(match.OpponentId, BotDelaySeconds, BotDelayLastsSeconds).Enqueue();
        }
    }

    private static Task SaveRivals() => RaceModeSaveBotScoresCommand.Create([100, 200, 300, 400], 500).Enqueue();

    private static Task ShowPastEvents()
    {
        var events = ServiceLocator.Events.GetEndedEvents();
        // Lists at most twelve events in the order the service returns them; of 30, the last 18
        // are left out.
        string list = string.Join('\n', events.Take(12).Select(timed => $"{timed.EndsOn:g}  {timed.TemplateName}"));
        return AlertDialog.Display("Past events", events.Count == 0 ? "None" : list, "OK", systemLayer: true);
    }

    private async Task ShowWord()
    {
        var letrix = ServiceLocator.LetrixManager;
        // Shows "None" both when no result comes back and when its word is null.
        BonusWord.SetWord((await WhileOpen(letrix.GetActiveWord(letrix.EasyBoardEtid)))?.word ?? "None");
        BonusWord.SceneObject.SetActive(true);
    }

    private static async Task PlayForGems(int price)
    {
        // Each step depends on the one before: no match is begun unless RequireGems returns true,
        // and none is played if BeginNewMatch returns null.
        if (await ShopDialog.RequireGems(price, Source)
            && await ServiceLocator.Matches.BeginNewMatch("Default", price, "", forceBotMatch: true, botTakeFirstMove: false) is { } match)
        {
            await ServiceLocator.Zomper.BeginPlayMatch(match.UniqueId, Source);
        }
    }
}
