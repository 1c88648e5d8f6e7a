using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>A player's instance of a template, with the player's progress in it.</summary>
public sealed partial class EntityInstance
{
    /// <summary>The instance's template. Null before <see cref="OnDeserialized"/> is called, and if the template no longer exists.</summary>
    public EntityTemplate? EntityTemplate { get; private set; }

    /// <summary>Creates an instance. The caller must store it.</summary>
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

    /// <summary>Looks up the template, because saved instances only contain its id.</summary>
    public void OnDeserialized(IEntityTemplateProvider templates) => EntityTemplate = templates.GetEntityTemplateById(EntityTemplateId);
}
