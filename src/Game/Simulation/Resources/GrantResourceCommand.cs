namespace Studio.Game;

/// <summary>Adds or removes an amount of a resource.</summary>
public sealed partial class GrantResourceCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<GrantResourceCommand>();

    /// <param name="amount">The amount to add, or a negative amount to remove.</param>
    /// <param name="source">The reason for the change, for analytics.</param>
    /// <param name="exchangedEtName">The name of what the resource was exchanged for, if any.</param>
    public static PlayerCommand Create(int resourceEtid, int amount, string source, string? exchangedEtName) => new()
    {
        GrantResource = new() { ResourceEtid = resourceEtid, Amount = amount, Source = source, ExchangedEtName = exchangedEtName ?? "" },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing GrantResourceCommand command.");
        if (player.GetEntityTemplateById(ResourceEtid) is not { Components.Resource: not null } et)
        {
            return PlayerCommandResult.Error($"{ResourceEtid} is not a resource");
        }

        if ((long)player.GetResourceValue(et, now, includeExpiring: true) + Amount < 0)
        {
            return PlayerCommandResult.Error($"Adjusting resource {ResourceEtid} by {Amount} will make it negative");
        }

        var props = new Dictionary<StatsProp, object?> { [StatsProp.additional_source] = Source };
        if (ExchangedEtName.Length > 0)
        {
            props[StatsProp.exchanged_entity_template_name] = ExchangedEtName;
        }

        player.GrantResource(et, Amount, now, new GrantContext(GrantContextType.GrantResourceCommand, props));
        var result = PlayerCommandResult.OK();
        var grant = Grant.OfResource(ResourceEtid, Amount);
        result.GenericGrantsCommandResult = new() { Grants = { grant } };
        return result;
    }
}
