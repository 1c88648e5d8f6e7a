/*
 * Puts the temple into a chosen state and shows its screen, dialogs or home screen entries.
 * Prepare writes the schedule and the player's temple state, Show then creates the screen and runs
 * its life cycle, and Enter does both, setting the tutorial flag in between. Scenes of a later
 * moment start from there, tap a tile or click a button, and wait for the animation. The state
 * lives in GameState.Player and in the temple's entity template, so it has to be written before
 * the screen or dialog that displays it.
 */
using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The temple, and its entries on the home screen.</summary>
public static class TempleScenes
{
    /// <summary>The player's first visit.</summary>
    public static async Task TempleFirstVisit()
    {
        await Enter(doors: 0, pickaxes: 1, tutorial: true);
        await Touch.Wait(1);
    }

    public static async Task TempleTutorialHand()
    {
        await TempleFirstVisit();
        await Touch.Click("GotItButton");
        await Touch.Wait(0.5);
    }

    public static Task TempleFirstBoard() => Enter(doors: 0, pickaxes: 3);

    /// <summary>In front of the last door, the first gem has been found, and the second one is partly visible.</summary>
    public static Task TempleHalfDug() => Enter(doors: 4, pickaxes: 5, blows: 7);

    /// <summary>The player hits a tile.</summary>
    public static async Task TempleBlow()
    {
        await Enter(doors: 2, pickaxes: 5, blows: 1);
        Tap(ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<TempleTile>().First(tile => !tile.IsBroken && tile.SceneObject.ActiveSelf));
        await Touch.Wait(0.3);
    }

    /// <summary>The last gem has been found. Use <c>--at</c> to see how the door opens.</summary>
    public static async Task TempleDoorOpens()
    {
        await Enter(doors: 1, pickaxes: 5, blows: 3);
        // The tap finishes the board if three blows leave a single gem cell covered, so the number
        // of blows depends on the layout of board 1. LastTile looks at that board by its fixed
        // index, which is why the scenes that use it enter with one door open.
        Tap(LastTile());
        await Touch.Wait(4.6);
    }

    public static async Task TempleNextDoor()
    {
        await TempleDoorOpens();
        await Touch.Wait(4);
    }

    public static async Task TempleNoPickaxes()
    {
        await Enter(doors: 1, pickaxes: 0, blows: 1);
        Tap(LastTile());
        await Touch.Wait(1);
    }

    public static async Task TempleAllBought()
    {
        await Enter(doors: 1, pickaxes: 0, blows: 1);
        // Fetched after Enter, because Prepare replaces the player's temple state with a new
        // object.
        var state = ServiceLocator.Temple.GetState();
        state.PickaxesPurchased = TemplePurchasePickaxeCommand.MostPurchases;
        // FromDateTime accepts only UTC times, so GameTime.Now has to be one.
        state.RvCooldownTimestamp = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddHours(7));
        TemplePurchasePickaxeDialog.Display().WrapErrors();
        await Touch.Wait(1);
    }

    public static Task TempleAllDoorsOpen() => Enter(doors: 5, pickaxes: 2);

    public static async Task TempleClosed()
    {
        Prepare(doors: 3, pickaxes: 2, blows: 2);
        // Calls Prepare and Show itself, without Enter, to shorten the schedule between them. The
        // tutorial flag keeps its current value.
        TempleManager.GetEntityTemplate()!.Components.Temple.Schedule.Duration = 1;
        await Show();
    }

    /// <summary>The temple's button and card on the home screen.</summary>
    public static void TempleAtHome()
    {
        Prepare(doors: 2, pickaxes: 4, blows: 2);
        SampleGame.OpenLobby();
    }

    public static void TempleReminder() => SampleGame.OverLobby(() =>
    {
        Prepare(doors: 2, pickaxes: 4, blows: 2);
        TempleReminderDialog.Display().WrapErrors();
    });

    public static void TempleNews() => SampleGame.Announce(KnownETs.FeatureTemple);

    /// <summary>
    /// Invokes the tile's callback directly instead of posting a pointer event, so it also works
    /// where Touch does nothing. The tile needs its handler by then.
    /// </summary>
    private static void Tap(TempleTile tile) => tile.OnSelected!(tile);

    /// <summary>Returns the next unbroken tile above a gem.</summary>
    private static TempleTile LastTile() => ServiceLocator.UI.SceneCanvas.GetComponentsInChildren<TempleTile>()
        .First(tile => !tile.IsBroken && TempleBoard.LayOut(ServiceLocator.Temple.GetState())[1].Gems.Any(gem => gem.Covers(tile.BoardPos.Row, tile.BoardPos.Column)));

    private static Task Enter(int doors, int pickaxes, int blows = 0, bool tutorial = false)
    {
        Prepare(doors, pickaxes, blows);
        // The flag records that the tutorial was seen, so a scene that wants the tutorial sets it
        // to 0.
        GameState.Player.Flags["has_seen_temple_tutorial"] = tutorial ? 0 : 1;
        return Show();
    }

    private static async Task Show()
    {
        var screen = EngineApp.Current.Layouts.Create<TempleScreenView>("UI/Temple/TempleScreenView", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.TempleViewId);
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        await Touch.Wait(0.5);
    }

    /// <summary>Opens the temple, and sets the number of opened doors, of pickaxes, and of broken tiles that hid gems.</summary>
    private static void Prepare(int doors, int pickaxes, int blows)
    {
        var player = GameState.Player;
        (player.PlayerStats ??= new()).GamesPlayed = 40;
        var schedule = TempleManager.GetEntityTemplate()!.Components.Temple.Schedule;
        schedule.StartTime = (long)GameTime.Now.AddDays(-1).ToUnixTime();
        var state = ServiceLocator.Temple.GetState();
        // Carries over the Id alone, so cleared tiles and purchases of an earlier scene are gone.
        // The local variable and the player share this object, so the tiles added below reach the
        // player.
        state = GameState.Player.TempleState = new() { Id = state.Id, DoorsCompleted = doors };
        // With the last door open there is no further board to lay out.
        if (doors < TempleBoard.DoorCount)
        {
            // Runs through the cells gem by gem, so 7 blows uncover the first gem before they
            // reach the second. More blows than cells just uncover them all.
            foreach (var (row, column) in TempleBoard.LayOut(state)[doors].Gems.SelectMany(gem => gem.Cells).Take(blows))
            {
                state.TilesCleared.Add([row, column]);
            }
        }

        // Grants the difference to what the player holds: with 2 held and 5 wanted, it is 3.
        player.GrantResource(KnownETs.ResourceTemplePickaxe, pickaxes - TempleManager.Pickaxes, GameTime.Now, new GrantContext(GrantContextType.Admin));
    }
}
