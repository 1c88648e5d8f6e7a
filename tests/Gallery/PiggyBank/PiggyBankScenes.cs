/*
 * Stages the piggy bank's dialogs, its lobby card and the gems earned after a match, each with the
 * bank filled in advance. The plain dialog scenes go through Open, which starts Fill and shows the
 * dialog over the lobby; the reminder, card and match scenes await Fill themselves. Fill changes
 * the game's state through commands, so it comes before the view that shows the result. The waits
 * between touches decide at which moment of an animation a scene stops.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The piggy banks, from the first gem until they are broken.</summary>
public static class PiggyBankScenes
{
    public static void Empty() => Open(0);

    public static void Filling() => Open(63);

    /// <summary>The first day on which the bank can be opened.</summary>
    public static void Ready() => Open(102);

    public static void Full() => Open(150);

    public static void SecondFilling() => Open(125, tier: 2);

    public static void SecondFull() => Open(300, tier: 2);

    public static void ThirdReady() => Open(480, tier: 3);

    public static void ThirdFull() => Open(609, tier: 3);

    public static async Task Bursting()
    {
        await Buy();
        // Buy returns right after its last click, so this wait catches the bank as it bursts;
        // Bought waits 4 seconds to show what follows.
        await Touch.Wait(1.1);
    }

    public static async Task Bought()
    {
        await Buy();
        await Touch.Wait(4);
    }

    /// <summary>The next bank has appeared.</summary>
    public static async Task Next()
    {
        await Fill(0, tier: 2);
        SampleGame.OverLobby(() => PiggyBankPurchasedDialog.Display().WrapErrors());
    }

    /// <summary>The store hasn't reported its prices.</summary>
    public static void Offline()
    {
        // Replaced before Open, because the dialog is created there.
        ServiceLocator.IapManager = new EditorIAPManager();
        Open(150);
    }

    public static async Task Reminder()
    {
        await Fill(150, tier: 1);
        SampleGame.OverLobby(() => PiggyBankPurchaseDialog.Display().WrapErrors());
    }

    public static void Help() => SampleGame.OverLobby(PiggyBankTutorialDialog.Display);

    public static Task CardFilling() => Card(63, tier: 1);

    public static Task CardReady() => Card(210, tier: 2);

    public static Task CardFull() => Card(600, tier: 3);

    /// <summary>The match earns three gems, which fly into the bank.</summary>
    public static async Task AfterAMatch()
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 40 };
        await Fill(60, tier: 1);
        await EndMatch();
        await Touch.Wait(1.3);
    }

    public static async Task AfterAMatchWhenFull()
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 40 };
        await Fill(150, tier: 1);
        await ResetPiggyBankReminderCommand.Create().Enqueue();
        await EndMatch();
        await Touch.Wait(0.5);
    }

    /// <summary>A lost match, so that the win streak's ladder isn't shown first.</summary>
    private static async Task EndMatch()
    {
        await MatchEndScenes.Lost();
        await Touch.Click("CollectButton");
    }

    private static async Task Buy()
    {
        Open(150);
        // Open doesn't wait for the dialog, so this second lets it appear before its button is
        // clicked.
        await Touch.Wait(1);
        await Touch.Click("BuyButton");
        await Touch.Wait(1);
        await Touch.Click("GreenButton");
    }

    private static void Open(int gems, int tier = 1)
    {
        GameState.Player.PlayerStats = new() { GamesPlayed = 40 };
        // Not awaited, since Open is synchronous; WrapErrors receives the task instead.
        Fill(gems, tier).WrapErrors();
        SampleGame.OverLobby(() => PiggyBankDialog.Display("gallery").WrapErrors());
    }

    private static async Task Fill(int gems, int tier)
    {
        // The counter is one less than the tier: tier 1 is stored as 0, tier 3 as 2. It is set
        // before the gems are added, so that they are counted for the right bank.
        await SetCounterCommand.Create("piggy_bank", tier - 1).Enqueue();
        await FillPiggyBankCommand.Create(gems).Enqueue();
    }

    private static async Task Card(int gems, int tier)
    {
        await Fill(gems, tier);
        await LobbyScenes.Deals(40);
        // The lobby has to be open by now, because First throws if no root contains a carousel.
        Studio.Engine.EngineApp.Current.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<LobbyCarouselView>()).First()
            .ScrollToItemType(PiggyBankFeature.Card.Name);
    }
}
