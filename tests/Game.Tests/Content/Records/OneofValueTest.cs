/*
 * Checks that OneofValue, built with the name of a oneof, returns the message that is currently
 * set in it, or null if there is none or it has another type.
 */
namespace Studio.Game.Tests;

public class OneofValueTest
{
    [Fact]
    public void The_value_of_the_current_oneof_case_is_returned()
    {
        var commands = new OneofValue<PlayerCommand>("PlayerCommandInternal");
        var command = new PlayerCommand { SetFlag = new SetFlagCommand() };
        Assert.Same(command.SetFlag, commands.Get(command));
        Assert.Same(command.SetFlag, commands.Get<SetFlagCommand>(command));
        Assert.Null(commands.Get<SetTimerCommand>(command));

        // Setting a second member of a oneof clears the first, so the reader must determine the
        // case on each call and can't remember it.
        command.SetTimer = new SetTimerCommand();
        Assert.Same(command.SetTimer, commands.Get(command));
        Assert.Null(commands.Get(new PlayerCommand()));
    }

    [Fact]
    public void Two_oneofs_in_the_same_record_are_read_separately()
    {
        var bonus = new DailyBonusSystemComponent { RandomCards = new DailyBonusRandomCards() };
        // Only the other oneof of this record is set, and it must not leak into this one.
        Assert.Null(new OneofValue<DailyBonusSystemComponent>("DailyBonusClaimPolicy").Get(bonus));
        Assert.Same(bonus.RandomCards, new OneofValue<DailyBonusSystemComponent>("DailyBonusImplementation").Get(bonus));
    }

    /// <summary>
    /// The constructor throws, before any record is read.
    /// </summary>
    [Fact]
    public void An_unknown_oneof_name_throws_an_exception() =>
        Assert.Throws<ArgumentException>(() => new OneofValue<ShopDataSource>("shop_data_source"));
}
