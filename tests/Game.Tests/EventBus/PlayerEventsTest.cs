/*
 * Tests how model events travel from a command to the listeners of a player. Events raised between
 * OnPreCommandExecute and OnPostCommandExecute are collected in the command's result, and
 * listeners hear them when RaiseEventsNow is called with that result. Release performs this whole
 * sequence, and the listeners write to a shared list whose order the tests compare.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game.Tests;

public class PlayerEventsTest
{
    private readonly Player _player = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void Listeners_only_get_matching_events_and_general_listeners_are_called_first()
    {
        ResourceChangedModelEvent.Subscribe(_player, "97070", Hear("coins"));
        ResourceChangedModelEvent.Subscribe(_player, "97077", Hear("xp"));
        ResourceChangedModelEvent.Subscribe(_player, Hear("any"));
        // An empty subject is not the same as no subject: this listener must stay silent when a
        // level-up is raised.
        LevelUpModelEvent.Subscribe(_player, "", Hear("empty subject"));

        Release(() =>
        {
            ResourceChangedModelEvent.Raise(_player, "97070", 5);
            LevelUpModelEvent.Raise(_player, 97124);
        });

        Assert.Equal(["any", "coins"], _heard);
    }

    [Fact]
    public void Unsubscribing_removes_only_the_latest_registration_of_a_listener()
    {
        // Screens pass a new delegate for the same method to unsubscribe.
        PiggyBankFilledModelEvent.Subscribe(_player, HearAgain);
        PiggyBankFilledModelEvent.Subscribe(_player, Hear("between"));
        PiggyBankFilledModelEvent.Subscribe(_player, HearAgain);
        PiggyBankFilledModelEvent.Unsubscribe(_player, HearAgain);
        // Unsubscribing from an event type the listener was never registered for must be harmless.
        PiggyBankResetModelEvent.Unsubscribe(_player, HearAgain);

        Release(() => PiggyBankFilledModelEvent.Raise(_player));

        // Had the earliest registration been removed instead, the order would be "between",
        // "again".
        Assert.Equal(["again", "between"], _heard);
    }

    [Fact]
    public void Listener_changes_made_during_an_event_take_effect_from_the_next_event()
    {
        PiggyBankFilledModelEvent.Subscribe(_player, _ =>
        {
            PiggyBankFilledModelEvent.Unsubscribe(_player, HearAgain);
            StartLTOModelEvent.Subscribe(_player, Hear("new"));
        });
        PiggyBankFilledModelEvent.Subscribe(_player, HearAgain);

        Release(() =>
        {
            PiggyBankFilledModelEvent.Raise(_player);
            PiggyBankFilledModelEvent.Raise(_player);
            StartLTOModelEvent.Raise(_player);
        });

        // The first event still reaches the listener removed during it, hence one "again". The
        // callback runs for both events and registers "new" each time, so the last event is heard
        // twice.
        Assert.Equal(["again", "new", "new"], _heard);
    }

    [Fact]
    public void Events_are_returned_with_the_command_that_raised_them()
    {
        var result = new PlayerCommandResult();
        // Raised before the command begins, so it must not appear in the command's result.
        PiggyBankFilledModelEvent.Raise(_player);
        _player.OnPreCommandExecute();
        ResourceChangedModelEvent.Raise(_player, "97070", 5);
        LevelUpModelEvent.Raise(_player, 97124);
        _player.OnPostCommandExecute(new PlayerCommand { Header = new() { CommandId = "c" } }, result, new());

        Assert.Equal([ModelEventTypeOneofCase.ResourceChanged, ModelEventTypeOneofCase.LevelUp], result.ModelEvents.Select(e => e.ModelEventTypeCase));
        Assert.All(result.ModelEvents, e => Assert.Equal("c", e.RaisedByCommand));
    }

    [Fact]
    public void A_copy_of_the_player_has_no_event_listeners()
    {
        PiggyBankFilledModelEvent.Subscribe(_player, HearAgain);
        _player.Clone().RaiseEventsNow([new ModelEvent { PiggyBankFilled = new() }]);
        Assert.Empty(_heard);
    }

    private void Release(Action raise)
    {
        var result = new PlayerCommandResult();
        _player.OnPreCommandExecute();
        raise();
        _player.OnPostCommandExecute(new PlayerCommand { Header = new() }, result, new());
        _player.RaiseEventsNow(result.ModelEvents);
    }

    /// <summary>
    /// Returns a new delegate on each call, so such a listener can't be unsubscribed by calling
    /// this again. HearAgain can, as delegates of the same method and target are equal.
    /// </summary>
    private Action<ModelEvent> Hear(string name) => _ => _heard.Add(name);

    private void HearAgain(ModelEvent evt) => _heard.Add("again");
}
