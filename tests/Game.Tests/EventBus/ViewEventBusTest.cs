/*
 * Tests the bus for view events, which calls its listeners directly when an event is raised, or in
 * the next frame if a delay is requested.
 */
namespace Studio.Game.Tests;

public class ViewEventBusTest
{
    [Fact]
    public void All_listeners_are_called_in_order_even_if_one_unsubscribes_meanwhile()
    {
        var bus = new ViewEventBus();
        var heard = new List<string>();
        void HearAny(ViewEvent evt)
        {
            heard.Add("any");
            bus.OnAnyEvent -= HearAny;
        }

        bus.Subscribe(ViewEvent.ViewEventTypeOneofCase.ScreenShown, "Lobby", _ => heard.Add("subject"));
        bus.Subscribe(ViewEvent.ViewEventTypeOneofCase.ScreenShown, evt => heard.Add(evt.ScreenShown.ScreenId));
        bus.OnAnyEvent += HearAny;

        bus.RaiseEvent(new ViewEvent { Subject = "Lobby", ScreenShown = new() { ScreenId = "Letrix" } });
        bus.RaiseEvent(new ViewEvent { ScreenShown = new() { ScreenId = "Temple" } });
        bus.RaiseEvent(new ViewEvent { HomeTabShown = new() });

        // Listeners for any event come first, then those for the type, then those for the subject,
        // whatever the order of subscription. "any" is heard once, as it unsubscribes during the
        // first event, and "Temple" has no subject to match.
        Assert.Equal(["any", "Letrix", "subject", "Temple"], heard);
    }

    [Fact]
    public void A_delayed_event_is_raised_during_the_next_frame()
    {
        // The delay depends on the frames of a running game, so a headless engine is stepped by
        // hand.
        using var engine = new Engine.EngineApp(new Engine.HeadlessHost(54, 96));
        using var game = new GameApp(engine);
        var bus = new ViewEventBus();
        int heard = 0;
        bus.Subscribe(ViewEvent.ViewEventTypeOneofCase.PopupOpened, _ => heard++);
        game.Do(() => bus.RaiseEvent(new ViewEvent { PopupOpened = new() { PopupName = "AlertDialog" } }, delay: true));
        Assert.Equal(0, heard);
        engine.Frame();
        Assert.Equal(1, heard);
    }
}
