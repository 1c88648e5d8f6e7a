using System.Diagnostics;
using System.Globalization;
using Google.Protobuf;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// Kills the whole game while it buys: at each step from the tap to the celebration, for each kind of purchase, with payments that are
/// made, refused or late. At each next start what was paid must have been given once, and nothing else.
/// </summary>
public static class PurchaseTrial
{
    private const string LifeWord = "--buy";
    private const int Wrong = 3;
    private const int DaysBetweenLives = 9;

    private static readonly string[] _kinds = ["pack", "offer", "ladder", "premium"];
    private static readonly StoreAnswer[] _answers = [StoreAnswer.Pays, StoreAnswer.Pays, StoreAnswer.Pays, StoreAnswer.Defers, StoreAnswer.Pays, StoreAnswer.Declines, StoreAnswer.Pays];

    /// <summary>Runs the trial, or the game that gets killed in it. False when the words on the command line ask for neither.</summary>
    public static bool Run(string[] args)
    {
        if (args is [LifeWord, string folder, string number])
        {
            Live(folder, int.Parse(number, CultureInfo.InvariantCulture));
            return true;
        }

        if (args is not ["purchases", .. var count])
        {
            return false;
        }

        int kills = count is [string wanted] ? int.Parse(wanted, CultureInfo.InvariantCulture) : 200;
        string root = Directory.CreateTempSubdirectory("zomper-purchases-").FullName;
        int wrong = 0;
        string last = "";
        for (int life = 0; life <= kills; life++)
        {
            using var process = Process.Start(new ProcessStartInfo(System.Environment.ProcessPath!, [LifeWord, root, $"{life}"]) { RedirectStandardOutput = true })!;
            last = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            Console.Write($"{life,4} {last}");
            wrong += process.ExitCode == Wrong || !last.Contains("given", StringComparison.Ordinal) ? 1 : 0;
        }

        Console.WriteLine($"{kills} kills, {wrong} starts with something missing or too much");
        Directory.Delete(root, recursive: true);
        System.Environment.ExitCode = wrong == 0 ? 0 : 1;
        return true;
    }

    /// <summary>Looks at what the lives before have left, buys something, and is killed.</summary>
    private static void Live(string folder, int life)
    {
        string kind = _kinds[life % _kinds.Length];
        var moments = Enum.GetValues<PurchaseMoment>();
        var moment = moments[life / _kinds.Length % moments.Length];
        var answer = moment == PurchaseMoment.Celebrating ? StoreAnswer.Pays : _answers[life % _answers.Length];
        bool isArmed = false;
        using var game = new StartedGame(folder: folder);
        var desk = game.Game.Do(() => new DesktopStore { Answer = answer, Delay = TimeSpan.Zero });
        var store = new TrialStore(desk, Path.Combine(folder, "paid.txt"), Reach);
        game.Game.Store = store;
        game.Game.Preferences.SetInt("TimeOffsetSeconds", (int)TimeSpan.FromDays(life * DaysBetweenLives).TotalSeconds);
        game.Start();
        GoHome(game);
        game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        game.Game.Advance(4);
        var subscriptions = game.Game.Do(() => desk.GetSubscriptions(Account));
        game.Game.Advance(1);
        string? fault = game.Game.Do(() => Compare(store, subscriptions.Result));
        Console.WriteLine($"{(fault is null ? "All given" : "WRONG: given " + fault)}; {store.PaidNotes.Count()} paid; now {kind}, {answer}, killed at {moment}");
        if (fault is not null)
        {
            System.Environment.Exit(Wrong);
        }

        isArmed = true;
        game.Game.Do(() => ConsumablePurchasedModelEvent.Subscribe(GameState.Player, _ => Reach(PurchaseMoment.Giving)));
        GameState.Player.SubscriptionStatusChanged += _ => Reach(PurchaseMoment.Giving);
        game.Game.Do(() => kind == "premium" ? BuyPremium(desk) : BuyProduct(kind)).WrapErrors();
        if (kind == "premium")
        {
            game.Tap("SubscribeButton");
        }

        game.WaitUntil(() => game.Game.Do(() => Studio.Engine.EngineApp.Current.Scene.Roots.SelectMany(root => root.Subtree(false)).Any(part => part.Name == "StorePayButton")));
        Reach(PurchaseMoment.Asked);
        if (moment == PurchaseMoment.Sometime)
        {
            int wait = new Random(life).Next(1, 1500);
            Task.Run(async () =>
            {
                await Task.Delay(wait);
                Kill();
            });
        }

        game.Tap("StorePayButton");
        game.Game.Advance(0.3);
        Reach(PurchaseMoment.Paying);
        game.Game.Advance(5);
        Kill();

        void Reach(PurchaseMoment reached)
        {
            if (isArmed && reached == moment)
            {
                Kill();
            }
        }
    }

    private static void Kill()
    {
        Process.GetCurrentProcess().Kill();
        Thread.Sleep(Timeout.Infinite);
    }

    private static void GoHome(StartedGame game)
    {
        game.WaitUntil(() => Screen is not null);
        game.Game.Advance(1);
        if (game.TapAny("GuestButton"))
        {
            game.Tap("SubmitButton");
            game.WaitUntil(() => Screen is GameScreenView { State: ScreenState.Shown });
            game.Game.Do(() => Screen!.Back());
        }

        game.WaitUntil(() => Screen is LobbyScreenView { State: ScreenState.Shown });
        game.Game.Do(HomeTabContent.EndNewGameTutorial);
    }

    private static string Account => GameState.Player.Id.ToString(CultureInfo.InvariantCulture);

    private static ScreenView? Screen => ServiceLocator.UI?.ActiveScene?.GetActiveScreenView();

    /// <summary>What was given beside what was paid; null when it is the same.</summary>
    private static string? Compare(TrialStore store, IReadOnlyList<StoreSubscription> subscriptions)
    {
        var player = GameState.Player;
        var paid = store.PaidNotes.Select(note => PurchaseOrder.Parser.ParseFrom(ByteString.FromBase64(note))).ToList();
        List<string> faults = [];
        foreach (string kind in _kinds)
        {
            Check(kind, player.GetCounterValue("trial_" + kind), paid.Count(order => order.Grants.Any(grant => grant.GrantSubject == "trial_" + kind)));
        }

        foreach (var offer in paid.Where(order => order.LtoEntityTemplateId != 0).GroupBy(order => order.LtoEntityTemplateId))
        {
            Check(ET.GetName(offer.Key), player.LtoState.GetValueOrDefault(offer.Key)?.CompletionCount ?? 0, offer.Count());
        }

        var known = player.Subscriptions?.ActiveSubscriptions.Concat(player.Subscriptions.InactiveSubscriptions).Select(s => s.SubscriptionId).ToList() ?? [];
        Check("subscriptions", known.Count, subscriptions.Count);
        Check("different subscriptions", known.Intersect(subscriptions.Select(s => s.Id)).Count(), subscriptions.Count);
        return faults.Count == 0 ? null : string.Join(", ", faults);

        void Check(string what, int given, int expected)
        {
            if (given != expected)
            {
                faults.Add($"{given} instead of {expected} {what}");
            }
        }
    }

    private static async Task BuyProduct(string kind)
    {
        var player = GameState.Player;
        var product = player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false).First(et => et.Components.Iap.SubscriptionGroupId.Length == 0);
        PurchaseOrder order = new();
        if (kind == "offer")
        {
            order.LtoEntityTemplateId = player.GetEntityTemplatesByTag(EntityTag.Lto, includeAbstract: false).FirstOrDefault()?.EntityTemplateId ?? 0;
        }
        else if (kind == "ladder" && ProgressiveIapManager.GetConfig() is not null)
        {
            order.ProgressiveStep = ClaimNextProgressiveIapRewardsCommand.Create(ServiceLocator.ProgressiveIap.GetState(null)).ClaimNextProgressiveIapRewards;
        }

        Grant token = new() { GrantType = GrantType.CounterGrant, GrantSubject = "trial_" + kind, GrantAmount = 1 };
        var result = await ServiceLocator.IapManager.PurchaseConsumable(product, "trial", [token], order);
        if (result.Successful)
        {
            ShopDialog.CelebrateGrants(result.Grants!);
            await GameApp.Current.Waits.Seconds(0.4);
            Kill();
        }
    }

    private static async Task BuyPremium(DesktopStore desk)
    {
        foreach (var old in await desk.GetSubscriptions(Account))
        {
            desk.Cancel(old.Id);
        }

        if (await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null))
        {
            await GameApp.Current.Waits.Seconds(0.4);
            Kill();
        }
    }
}
