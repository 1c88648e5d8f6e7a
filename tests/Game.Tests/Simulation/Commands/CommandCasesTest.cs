/*
 * Compares the commands listed in the PlayerCommand envelope with the classes behind them. Records
 * reads the record types from the protobuf descriptor, so a command added to the schema is checked
 * without a change here. What executes is told by IPlayerCommand, and the markers by their own
 * interfaces; the expected exceptions stand in IdleCommands and in the arrays below.
 */
using System.Text.RegularExpressions;

namespace Studio.Game.Tests;

public partial class CommandCasesTest
{
    /// <summary>
    /// Order matters: the first five are also the server-only commands, taken by the range below.
    /// </summary>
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
    public void Every_command_is_implemented_unless_it_is_listed_as_unused()
    {
        // A lookup gives an empty sequence for a missing key, so this holds even if no record is
        // idle.
        var executes = Records.ToLookup(type => type.IsAssignableTo(typeof(IPlayerCommand)), type => type.Name);
        Assert.Equal([], IdleCommands.Names.Except(executes[false]).Select(name => name + " executes"));
        Assert.Equal([], executes[false].Except(IdleCommands.Names).Select(name => name + " does not execute"));
    }

    [Fact]
    public void Only_the_expected_commands_are_marked_as_urgent_or_server_only()
    {
        var executing = Records.Where(type => type.IsAssignableTo(typeof(IPlayerCommand))).ToList();
        AssertMarked<ICommandUrgent>(_urgent);
        AssertMarked<ICommandServerOnly>(_serverOnly);

        // Intersect keeps the order of the executing records, so both sides are in schema order
        // however the names are listed.
        void AssertMarked<T>(string[] names) => Assert.Equal(
            executing.Select(type => type.Name).Intersect(names),
            executing.Where(type => type.IsAssignableTo(typeof(T))).Select(type => type.Name));
    }

    /// <summary>Logs, analytics and tutorials refer to commands by these names.</summary>
    [Fact]
    public void Each_command_name_matches_its_field_name_in_Pascal_case()
    {
        foreach (var field in PlayerCommand.Descriptor.Oneofs[0].Fields)
        {
            // For example, "add_2x_bonus" becomes "Add2XBonus": the first letter, a character
            // after an underscore and a letter after a digit are raised.
            string name = WordStart().Replace(field.Name, match => match.Value.TrimStart('_').ToUpperInvariant());
            Assert.Equal(name, ((PlayerCommand.PlayerCommandInternalOneofCase)field.FieldNumber).ToString());
        }
    }

    [GeneratedRegex(@"^.|_.|(?<=\d)[a-z]")]
    private static partial Regex WordStart();
}
