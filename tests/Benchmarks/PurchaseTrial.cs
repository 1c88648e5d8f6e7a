/*
 * Starts this program again and again as a child process that buys something and kills itself in
 * the middle. Run is the parent, and Live is the life of one child. The lives share a folder,
 * where the saved game and the notes about payments survive, so each life first checks what the
 * earlier ones have left and then makes its own purchase. A child reports a fault through its exit
 * code, and the parent counts the faults. From the fifth life on, LookElsewhere also checks the
 * account on a second device once per round of kinds.
 */
using System.Diagnostics;
using System.Globalization;
using Google.Protobuf;
using Studio.Engine;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

/// <summary>
/// Kills the whole game during purchases: at each step from the tap to the celebration, for each kind of purchase, with payments that are successful,
/// declined or deferred. At the next start, everything that was paid must have been granted exactly once, and nothing else. From time to time the
/// player opens the game on another device, where Premium must still be active, and cancels it there.
/// </summary>
public static class PurchaseTrial
{
    private const string LifeWord = "--buy";
    /// <summary>
    /// The exit code for a fault, which lets the parent tell it from a child that was killed as
    /// planned.
    /// </summary>
    private const int Wrong = 3;
    /// <summary>
    /// Whole weeks, so that the weekday is the same in each life.
    /// </summary>
    private const int DaysBetweenLives = 7;

    private static readonly string[] _kinds = ["offer", "pack", "ladder", "premium"];
    /// <summary>
    /// Seven answers, against four kinds and ten moments that repeat after 40 lives. As 7 and 40
    /// have no common factor, all combinations come up within 280 lives.
    /// </summary>
    private static readonly StoreAnswer[] _answers = [StoreAnswer.Pays, StoreAnswer.Pays, StoreAnswer.Pays, StoreAnswer.Defers, StoreAnswer.Pays, StoreAnswer.Declines, StoreAnswer.Pays];

    /// <summary>Runs the trial, or the game that it kills. Returns false if the arguments ask for neither.</summary>
    public static bool Run(string[] args)
    {
        // Checked first, because the parent starts this same program with these arguments.
        if (args is [LifeWord, string folder, string number])
        {
            Live(folder, int.Parse(number, CultureInfo.InvariantCulture));
            return true;
        }

        if (args is not ["purchases", .. var count])
        {
            return false;
        }

        // Any other number of arguments than one after the word also gives 200.
        int kills = count is [string wanted] ? int.Parse(wanted, CultureInfo.InvariantCulture) : 200;
        string root = Directory.CreateTempSubdirectory("zomper-purchases-").FullName;
        int wrong = 0;
        string last = "";
        // One life more than there are kills to check, since the purchase of a life is only
        // checked by the next one: 200 kills need 201 lives.
        for (int life = 0; life <= kills; life++)
        {
            using var process = Process.Start(ThisProgram.With(LifeWord, root, $"{life}"))!;
            // Read to the end before waiting for the exit. A child that fills the pipe would
            // otherwise wait for the parent, and the parent for the child.
            last = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            Console.Write($"{life,4} {last}");
            // A life without the word in its output crashed before it could report, which counts
            // as wrong too. A fault prints the word as well, but is recognised by its exit code.
            wrong += process.ExitCode == Wrong || !last.Contains("delivered", StringComparison.Ordinal) ? 1 : 0;
        }

        Console.WriteLine($"Killed {kills} times. {wrong} starts had missing or extra purchases");
        Directory.Delete(root, recursive: true);
        System.Environment.ExitCode = wrong == 0 ? 0 : 1;
        return true;
    }

    /// <summary>Checks what the previous games have left, buys something, and kills the game.</summary>
    private static void Live(string folder, int life)
    {
        // The kind changes with each life, and the moment after each round of kinds. Life 9 buys a
        // pack (9 % 4 = 1), is killed at Paying (9 / 4 = 2) and gets the answer Pays (9 % 7 = 2).
        string kind = _kinds[life % _kinds.Length];
        var moments = Enum.GetValues<PurchaseMoment>();
        var moment = moments[life / _kinds.Length % moments.Length];
        // Only a successful payment leads to a celebration, so the rotation of answers is
        // overruled there.
        var answer = moment == PurchaseMoment.Celebrating ? StoreAnswer.Pays : _answers[life % _answers.Length];
        // While this is false, Reach does nothing. Purchases that are recovered during the start
        // therefore can't kill the game before it has been checked.
        bool isArmed = false;

        // The ladder of offers is available on Tuesdays.
        int days = ((int)DayOfWeek.Tuesday - (int)new Studio.Game.Tests.Calendar().GetUtcNow().DayOfWeek + 7) % 7 + (life * DaysBetweenLives);
        // Done before this life opens the folder, and only at lives 4, 8, 12 and so on, when all
        // kinds have had their turn.
        if (life > 0 && life % _kinds.Length == 0 && LookElsewhere(folder, days) is { } lost)
        {
            Console.WriteLine("WRONG: " + lost);
            System.Environment.Exit(Wrong);
        }

        // The number of payments that must exist, written when the player has read that one was successful.
        string told = Path.Combine(folder, "told.txt");
        using var game = new StartedGame(folder: folder);
        var desk = game.Game.Do(() => new DesktopStore { Answer = answer, Delay = TimeSpan.Zero });
        // The store gets Reach as a callback. Tapped, Paid, Saved and Finished aren't reported in
        // this method, so they can only come from there.
        var store = new TrialStore(desk, Path.Combine(folder, "paid.txt"), Reach);
        game.Game.Store = store;

        // Moves the game's clock ahead instead of waiting. The seconds fit an int up to 24855
        // days, which is about 3550 lives.
        game.Game.Preferences.SetInt("TimeOffsetSeconds", (int)TimeSpan.FromDays(days).TotalSeconds);
        game.Start();
        GoHome(game);
        game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading);
        GameState.Player.PlayerStats.GamesPlayed = 20;
        game.Game.Advance(4);
        // The request is started here, and its result is read only after the game has advanced, so
        // that it can complete.
        var subscriptions = game.Game.Do(() => desk.GetSubscriptions(Account));
        game.Game.Advance(1);
        int payments = store.PaidNotes.Count() + subscriptions.Result.Count;
        // Two checks: the goods must match the payments, and there must be at least as many
        // payments as the player was told of. If the file says 5 and only 4 exist, a purchase was
        // reported as paid without being recorded.
        string? fault = game.Game.Do(() => Compare(store, subscriptions.Result))
            ?? (File.Exists(told) && int.Parse(File.ReadAllText(told), CultureInfo.InvariantCulture) > payments ? "nothing for a purchase that was reported as paid" : null);
        Console.WriteLine($"{(fault is null ? "All delivered" : "WRONG: delivered " + fault)}; {store.PaidNotes.Count()} products and {subscriptions.Result.Count} subscriptions paid; now {kind}, {answer}, killed at {moment}");
        if (fault is not null)
        {
            System.Environment.Exit(Wrong);
        }

        foreach (var old in subscriptions.Result)
        {
            desk.Cancel(old.Id);
        }

        // Close the celebrations of purchases that were granted late.
        game.Game.Do(() => Find<BaseDialog>(game).ToList().ForEach(dialog => dialog.Close()));
        game.Game.Advance(1);
        // From here on, reaching the chosen moment kills the game.
        isArmed = true;
        // Products and subscriptions are granted through different events, so both have to report
        // Giving.
        game.Game.Do(() => ConsumablePurchasedModelEvent.Subscribe(GameState.Player, _ => Reach(PurchaseMoment.Giving)));
        GameState.Player.SubscriptionStatusChanged += _ => Reach(PurchaseMoment.Giving);
        // Not awaited, because the dialog needs the frames that the next lines advance.
        game.Game.Do(() => Offer(kind)).WrapErrors();
        game.Game.Advance(1.5);
        game.Game.Do(() => FindBuyButton(game, kind).SimulateClick());
        game.WaitUntil(() => game.Game.Do(() => Find<StoreSheet>(game).Any()), what: $"The store was not asked for the {kind}");
        Reach(PurchaseMoment.Asked);
        if (moment == PurchaseMoment.Sometime)
        {
            // The life is the seed, so the same life waits equally long in each trial, from 1 to
            // 1499 ms. This is real time, unlike the time that Advance passes.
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
        // Small steps, 5 seconds in all, so that a short-lived state such as the message about the
        // payment is noticed.
        for (int i = 0; i < 50; i++)
        {
            game.Game.Advance(0.1);
            if (moment == PurchaseMoment.Told && game.Game.Do(() => Find<StoreSheet>(game).Any(sheet => sheet.State.State == "paid")))
            {
                // Written before the kill, as it is the only trace of what the player has read.
                // The new purchase is counted in, so the next life must find one payment more than
                // this one did.
                File.WriteAllText(told, $"{payments + 1}");
                Kill();
            }

            if (game.Game.Do(() => Find<IAPCelebrationDialog>(game).Any() || Find<ChestOverlayDialog>(game).Any()))
            {
                Reach(PurchaseMoment.Celebrating);
            }
        }

        // Ends the life even if its moment never came, for example Giving after a declined
        // payment.
        Kill();

        void Reach(PurchaseMoment reached)
        {
            if (isArmed && reached == moment)
            {
                Kill();
            }
        }
    }

    /// <summary>
    /// Opens the player's account on a new device, whose store has sold nothing, and cancels the subscriptions there. Returns an error if the devices
    /// disagree, or null.
    /// </summary>
    private static string? LookElsewhere(string folder, int days)
    {
        using var here = new StartedGame(folder: folder);
        // The lists of both devices are compared at the end, so this one is taken before the other
        // device can change anything.
        var bought = Visit(here, days);
        here.Close();
        using var elsewhere = new StartedGame(here);
        elsewhere.SignInAs(here);
        var found = Visit(elsewhere, days);
        elsewhere.Game.Do(() => found.ForEach(((DesktopStore)elsewhere.Game.Store).Cancel));
        elsewhere.Finish(ServiceLocator.IapManager.RecoverPurchases);
        elsewhere.Close();
        here.OpenAgain();
        // The services and the player are reached through static members, so this game has to be
        // made current again before Visit reads them.
        here.Game.MakeCurrent();
        Visit(here, days);
        // Also true if there are no subscriptions at all, as in the lives before Premium is first
        // paid.
        bool isEnded = here.Finish(() => here.Game.Store.GetSubscriptions(Account)).All(subscription => subscription.CancelledOn is not null);
        // Compares the identifiers and their order, not just the counts. A difference between the
        // devices is reported before a failed cancellation.
        return !bought.SequenceEqual(found) ? $"{found.Count} instead of {bought.Count} subscriptions are active on another device"
            : isEnded ? null
            : "a subscription that was cancelled on another device is renewed here";
    }

    /// <summary>Starts the game, and returns the active subscriptions.</summary>
    private static List<string> Visit(StartedGame game, int days)
    {
        game.Game.Preferences.SetInt("TimeOffsetSeconds", (int)TimeSpan.FromDays(days).TotalSeconds);
        game.Start();
        GoHome(game);
        // The list of subscriptions only counts once it has been verified, so finishing the
        // loading isn't enough.
        game.WaitUntil(() => ServiceLocator.IapManager.HasCompletedLoading && GameState.HasVerifiedSubscriptionStatus);
        game.Game.Advance(4);
        // Copied into a new list, because the caller uses it after this game has been closed.
        return [.. GameState.Player.Subscriptions.ActiveSubscriptions.Select(subscription => subscription.SubscriptionId)];
    }

    /// <summary>
    /// The search runs when the result is enumerated, not when this is called. Callers that change
    /// the scene while they go through it must make a list first.
    /// </summary>
    private static IEnumerable<T> Find<T>(StartedGame game)
        where T : Component =>
        game.Engine.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<T>());

    /// <summary>
    /// Ends the process at once, without disposing or saving anything. Kill can return before the
    /// process is gone, and the endless sleep keeps the calling thread from doing any more work
    /// until then.
    /// </summary>
    private static void Kill()
    {
        Process.GetCurrentProcess().Kill();
        Thread.Sleep(Timeout.Infinite);
    }

    internal static void GoHome(StartedGame game)
    {
        game.WaitUntil(() => game.View is not null);
        game.Game.Advance(1);
        // Signing in as a guest is only needed if the button is there. A folder with a player from
        // an earlier life may skip it.
        if (game.TapAny("GuestButton"))
        {
            game.Tap("SubmitButton");
        }

        // The first match is resumed at each start until it has been played.
        game.WaitUntil(() => game.View is GameScreenView { State: ScreenState.Shown } or LobbyScreenView { State: ScreenState.Shown });
        if (game.View is GameScreenView)
        {
            game.Game.Do(() => game.View!.Back());
        }

        game.WaitFor<LobbyScreenView>();
        game.Game.Do(HomeTabContent.EndNewGameTutorial);
    }

    private static string Account => GameState.Player.Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>Compares what was granted with what was paid. Returns null if both are the same.</summary>
    private static string? Compare(TrialStore store, IReadOnlyList<StoreSubscription> subscriptions)
    {
        var player = GameState.Player;
        // Each note is a purchase order in Base64, so the orders can be counted by product and by
        // offer.
        var paid = store.PaidNotes.Select(note => PurchaseOrder.Parser.ParseFrom(ByteString.FromBase64(note))).ToList();
        List<string> faults = [];
        // Subscriptions are left out here and compared below, because the store lists them
        // separately from the notes.
        foreach (var product in player.GetEntityTemplatesByTag(EntityTag.Iap, includeAbstract: false).Where(et => et.Components.Iap.SubscriptionDurationDays == 0))
        {
            string name = ET.GetName(product);
            Check(name, player.GetCounterValue("purchased_" + name), paid.Count(order => order.EntityTemplateId == product.EntityTemplateId));
        }

        foreach (var offer in player.GetEntityTemplatesByTag(EntityTag.Lto, includeAbstract: false))
        {
            // An offer without a state was never completed and counts as 0. An order that belongs
            // to an offer is counted here in addition to its product.
            Check(ET.GetName(offer), player.LtoState.GetValueOrDefault(offer.EntityTemplateId)?.CompletionCount ?? 0, paid.Count(order => order.LtoEntityTemplateId == offer.EntityTemplateId));
        }

        // Inactive subscriptions are included, since one that was cancelled or has run out was
        // still paid.
        var known = player.Subscriptions?.ActiveSubscriptions.Concat(player.Subscriptions.InactiveSubscriptions).Select(s => s.SubscriptionId).ToList() ?? [];
        Check("subscriptions", known.Count, subscriptions.Count);
        // Intersect drops duplicates and unknown identifiers. If A and B were sold but the player
        // has A twice, the counts agree at 2, and only this check finds 1 instead of 2.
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

    private static async Task Offer(string kind)
    {
        switch (kind)
        {
            case "pack":
                await GenericPackageDialog.Display(KnownETs.IapLowGemsBundle);
                break;
            case "offer":
                // There may be no limited offer this week.
                var offer = ServiceLocator.LTO.GetActiveLtos(sorted: true).Find(et => et.Components.Lto.LtoItems.Count == 0);
                await (offer is null ? StarterBundlePromptDialog.Display(KnownETs.IapStarterBundle) : LTOPromptDialog.Display(offer.EntityTemplateId));
                break;
            case "ladder":
                // Claims the steps that cost nothing until the next one has to be paid, or the
                // ladder has no state any more. The state is read anew each time, because claiming
                // moves it on.
                while (ServiceLocator.ProgressiveIap.GetState(null) is { } state && ProgressiveIapManager.GetItems(state)[state.Index].IapEtid == 0)
                {
                    await ClaimNextProgressiveIapRewardsCommand.Create(state).Enqueue();
                }

                await ProgressiveIAPDialog.Display(auto: false);
                break;
            // Reached by "premium", the one kind without a case of its own.
            default:
                await SubscriptionSignupFlow.Begin(wasInterstitial: false, forceEntityTemplate: null);
                break;
        }
    }

    /// <summary>
    /// The ladder shows several steps, and its first row is the one to pay after Offer has claimed
    /// the free ones. For the other kinds, Single throws if there isn't exactly one matching button
    /// in the scene.
    /// </summary>
    private static Button FindBuyButton(StartedGame game, string kind) => kind == "ladder"
        ? Find<ProgressiveIAPDialog>(game).Single().Rows[0].ClaimButton
        : Find<Button>(game).Single(button => button.SceneObject.Name is "BuyButton" or "SubscribeButton");
}
