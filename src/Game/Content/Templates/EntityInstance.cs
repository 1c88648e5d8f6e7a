using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>A player's own copy of a template, with what the player has done in it.</summary>
public sealed partial class EntityInstance
{
    /// <summary>The instance's template, or null before <see cref="OnDeserialized"/> and for content that is gone.</summary>
    public EntityTemplate? EntityTemplate { get; private set; }

    /// <summary>Makes an instance; storing it is up to the caller.</summary>
    public static EntityInstance Create(EntityTemplate template, long instanceId, IEntityTemplateProvider templates)
    {
        var instance = new EntityInstance
        {
            CreatedOn = Timestamp.FromDateTimeOffset(GameApp.Current.Clock.GetUtcNow()),
            InstanceId = instanceId,
            EntityTemplateId = template.EntityTemplateId,
            PersistentData = new EntityInstancePersistenceSet(),
        };
        instance.OnDeserialized(templates);
        if (template.Components?.WordStage != null)
        {
            instance.PersistentData.WordStage = new WordStagePersistentState();
        }

        return instance;
    }

    /// <summary>Finds the template again, since a saved instance only holds its id.</summary>
    public void OnDeserialized(IEntityTemplateProvider templates) => EntityTemplate = templates.GetEntityTemplateById(EntityTemplateId);
}
