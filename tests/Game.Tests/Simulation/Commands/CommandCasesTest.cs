using System.Text.RegularExpressions;

namespace Studio.Game.Tests;

public partial class CommandCasesTest
{
    private static readonly string[] _urgent =
    [
        "InitialHandshakeCommand", "ActivateSubscriptionCommand", "ActivateTrustedSubscriptionCommand", "ApplyTrustedPurchaseCommand",
        "ApplyTrustedPromotionCodeCommand", "SetExperimentOverridesCommand", "RecordTeamCreatedCommand",
    ];

    private static readonly string[] _serverOnly = _urgent[..5];

    private static IEnumerable<Type> Records =>
        PlayerCommand.Descriptor.Oneofs.Single(oneof => oneof.Name == "PlayerCommandInternal").Fields.Select(each => each.MessageType.ClrType);

    /// <summary>When a command is implemented, remove it from <see cref="IdleCommands"/>.</summary>
    [Fact]
    public void Every_command_executes_that_a_feature_sends()
    {
        var executes = Records.ToLookup(type => type.IsAssignableTo(typeof(IPlayerCommand)), type => type.Name);
        Assert.Equal([], IdleCommands.Names.Except(executes[false]).Select(name => name + " executes"));
        Assert.Equal([], executes[false].Except(IdleCommands.Names).Select(name => name + " does not execute"));
    }

    [Fact]
    public void Commands_are_marked_as_the_server_and_the_saves_rely_on()
    {
        var executing = Records.Where(type => type.IsAssignableTo(typeof(IPlayerCommand))).ToList();
        AssertMarked<ICommandUrgent>(_urgent);
        AssertMarked<ICommandServerOnly>(_serverOnly);

        void AssertMarked<T>(string[] names) => Assert.Equal(
            executing.Select(type => type.Name).Intersect(names),
            executing.Where(type => type.IsAssignableTo(typeof(T))).Select(type => type.Name));
    }

    /// <summary>Logs, analytics and tutorials refer to commands by these names.</summary>
    [Fact]
    public void A_cases_name_is_its_field_name_in_pascal_case()
    {
        foreach (var field in PlayerCommand.Descriptor.Oneofs[0].Fields)
        {
            string name = WordStart().Replace(field.Name, match => match.Value.TrimStart('_').ToUpperInvariant());
            Assert.Equal(name, ((PlayerCommand.PlayerCommandInternalOneofCase)field.FieldNumber).ToString());
        }
    }

    [GeneratedRegex(@"^.|_.|(?<=\d)[a-z]")]
    private static partial Regex WordStart();
}
