using static Studio.Game.ModelEvent;

namespace Studio.Game.Tests;

public class PlayerEventsTest
{
    private readonly Player _player = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void A_case_is_told_before_its_subject_and_only_to_those_concerned()
    {
        ResourceChangedModelEvent.Subscribe(_player, "97070", Hear("coins"));
        ResourceChangedModelEvent.Subscribe(_player, "97077", Hear("xp"));
        ResourceChangedModelEvent.Subscribe(_player, Hear("any"));
        LevelUpModelEvent.Subscribe(_player, "", Hear("empty subject"));

        Release(() =>
        {
            ResourceChangedModelEvent.Raise(_player, "97070", 5);
            LevelUpModelEvent.Raise(_player, 97124);
        });

        Assert.Equal(["any", "coins"], _heard);
    }

    [Fact]
    public void A_callback_is_heard_as_often_as_it_is_registered()
    {
        // Screens pass a new delegate for the same method to unsubscribe.
        PiggyBankFilledModelEvent.Subscribe(_player, HearAgain);
        PiggyBankFilledModelEvent.Subscribe(_player, Hear("between"));
        PiggyBankFilledModelEvent.Subscribe(_player, HearAgain);
        PiggyBankFilledModelEvent.Unsubscribe(_player, HearAgain);
        PiggyBankResetModelEvent.Unsubscribe(_player, HearAgain);

        Release(() => PiggyBankFilledModelEvent.Raise(_player));

        Assert.Equal(["again", "between"], _heard);
    }

    [Fact]
    public void Changes_of_a_list_wait_until_it_is_told_again()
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

        Assert.Equal(["again", "new", "new"], _heard);
    }

    [Fact]
    public void Events_belong_to_the_command_that_raised_them()
    {
        var result = new PlayerCommandResult();
        PiggyBankFilledModelEvent.Raise(_player);
        _player.OnPreCommandExecute();
        ResourceChangedModelEvent.Raise(_player, "97070", 5);
        LevelUpModelEvent.Raise(_player, 97124);
        _player.OnPostCommandExecute(new PlayerCommand { Header = new() { CommandId = "c" } }, result, new());

        Assert.Equal([ModelEventTypeOneofCase.ResourceChanged, ModelEventTypeOneofCase.LevelUp], result.ModelEvents.Select(e => e.ModelEventTypeCase));
        Assert.All(result.ModelEvents, e => Assert.Equal("c", e.RaisedByCommand));
    }

    [Fact]
    public void A_copy_of_the_record_has_no_listeners()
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

    private Action<ModelEvent> Hear(string name) => _ => _heard.Add(name);

    private void HearAgain(ModelEvent evt) => _heard.Add("again");
}
