/*
 * Decides for each int32 field of the content schema whether it holds template ids, and which
 * component those templates need. This is worked out once, when the class is initialized:
 * exceptions are tried first, then the field's ending and the component name before it. Only the
 * subject of a grant or requirement also depends on the record, so its type is read at each
 * lookup. A null result means that the field holds no ids, while Any means ids without a demand on
 * the component, so callers must keep the two apart.
 */
using System.Collections.Frozen;
using Google.Protobuf.Reflection;

namespace Studio.Game;

/// <summary>
/// Determines which fields contain template ids, and which component the referenced template must have. In most cases this follows from the field's
/// name. For example, "normal_iap_etid" contains the name of the component "iap".
/// </summary>
internal static class ReferenceFields
{
    /// <summary>Allows any template.</summary>
    public const string Any = "";

    /// <summary>
    /// No name can match two of these endings, since "etids" doesn't end with "etid", so their
    /// order doesn't matter.
    /// </summary>
    private static readonly string[] _endings = ["entity_template_id", "etid", "etids"];

    /// <summary>
    /// Longer names come first, so that if one component's name ends with another's, FindComponent
    /// picks the longer, more specific one.
    /// </summary>
    private static readonly string[] _components =
        [.. ComponentSet.Descriptor.Fields.InDeclarationOrder().Select(field => field.Name).OrderByDescending(name => name.Length)];

    /// <summary>Fields whose component doesn't follow from their name, by "Record.field" or just by field name.</summary>
    private static readonly Dictionary<string, string> _special = new()
    {
        ["ResourceConversionStrategy.entity_template_id"] = "resource",
        ["StaticShopDataSource.entity_template_id"] = "shop_catalog",
        ["UXScriptActionSingletimeReward.entity_template_id"] = "single_time_grant",
        ["CollectibleComponent.collection_id"] = "collection",
        ["CollectionComponent.collection_items"] = "collectible",
        ["DailyPuzzleProgressionComponent.weekly_reward_loot_table"] = "loot_table",
        ["GlobalTuningComponent.starter_daily_puzzle"] = "daily_puzzle",
        ["GlobalTuningComponent.subscriber_reward_grant_list"] = "grant_list",
        ["LevelComponent.xp_currency_id"] = "resource",
        ["LimitedTimeOfferComponent.start_lto_on_expire"] = "lto",
        ["LimitedTimeOfferComponent.start_lto_on_purchase"] = "lto",
        ["PickPrizeComponent.tile_rewards"] = "tile_style",
        ["SubscriberRewardGrantDetails.grant_list"] = "grant_list",
        ["TileStyleComponent.override_tile_currency"] = "resource",
        ["WordRegionComponent.word_stages"] = "word_stage",
        ["WordStageComponent.word_levels"] = "word_level_reference",
        ["board_loc_etid"] = "letrix_game_board_loc",
        ["card_etids"] = "album_card",
        ["champion_difficulty_etids"] = "bot_difficulty",
        ["completion_reward_etid"] = "grant_list",
        ["event_etid"] = "album_event",
        ["feature_etid"] = Any,
        ["game_board_etid"] = "letrix_game_board",
        ["item_etid"] = Any,
        ["locked_on_game_board_etid"] = "letrix_game_board",
        ["normal_difficulty_etids"] = "bot_difficulty",
        ["on_complete_other_ux_scripts_to_complete_etids"] = "uxscript",
        ["required_completed_tasks"] = "task",
        ["tile_set_currency_etid"] = "resource",
        ["tile_set_unlock_etid"] = "tile_set",
    };

    /// <summary>
    /// The keys are compared with the text of grant_type and must match it exactly. For a type that
    /// isn't listed, a missing subject isn't reported, and a given one may be any template.
    /// </summary>
    private static readonly Dictionary<string, string> _grantSubjects = new()
    {
        [nameof(GrantType.ResourceGrant)] = "resource",
        [nameof(GrantType.RandomResourceGrant)] = "resource",
        [nameof(GrantType.ExpiringResourceGrant)] = "resource",
        [nameof(GrantType.DiscountedResourceGrant)] = "resource",
        [nameof(GrantType.LootTableGrant)] = "loot_table",
        [nameof(GrantType.TileStyleGrant)] = "tile_style",
        [nameof(GrantType.AlbumCardPackGrant)] = "album_card_pack",
    };

    /// <summary>
    /// Works like _grantSubjects, but for requirement_type. Listing a type also makes
    /// check_subject_id mandatory for it.
    /// </summary>
    private static readonly Dictionary<string, string> _requirementSubjects = new()
    {
        [nameof(RequirementType.ResourceRequirement)] = "resource",
        [nameof(RequirementType.WordLevelCompletedRequirement)] = "word_level_reference",
        [nameof(RequirementType.WordStageCompletedRequirement)] = "word_stage",
        [nameof(RequirementType.FeatureUnlockedRequirement)] = "feature",
        [nameof(RequirementType.DailyBonusUnlockedAndReadyRequirement)] = "daily_bonus",
        [nameof(RequirementType.UxScriptCompleteRequirement)] = "uxscript",
        [nameof(RequirementType.SingleTimeRewardAvailableRequirement)] = "single_time_grant",
        [nameof(RequirementType.OwnsTileRequirement)] = "tile_style",
    };

    /// <summary>
    /// Must stay below _endings, _components and _special: static fields are initialized in the
    /// order of the text, and FindComponent reads all three. Repeated fields are included, because
    /// FieldType is the type of a single item.
    /// </summary>
    private static readonly FrozenDictionary<FieldDescriptor, string> _byField = SchemaFields.All
        .Where(field => field.FieldType == FieldType.Int32)
        .Select(field => (field, Component: FindComponent(field)))
        .Where(found => found.Component != null)
        .ToFrozenDictionary(found => found.field, found => found.Component!);

    /// <summary>Returns the component that referenced templates must have, or null if the field doesn't contain template ids.</summary>
    public static string? Find(AuthoredObject record, FieldDescriptor field) =>
        _byField.TryGetValue(field, out string? component) ? (IsSubject(field) ? FindSubject(record) : null) ?? component : null;

    private static string? FindComponent(FieldDescriptor field)
    {
        // These fields must be in _byField, or Find would return null before it looks at the
        // record. Any remains the result if FindSubject has no answer.
        if (IsSubject(field))
        {
            return Any;
        }

        string name = field.Name;
        // The name with its record goes first, so that an exception for one record beats one for
        // all fields of that name.
        if (_special.TryGetValue($"{field.ContainingType.Name}.{name}", out string? component) || _special.TryGetValue(name, out component))
        {
            return component;
        }

        // For "task_etid", the ending leaves "task_", which is trimmed to "task" and matches that
        // component. A bare "entity_template_id" leaves an empty text that ends with no component
        // name, so the result is Any.
        return _endings.FirstOrDefault(ending => name.EndsWith(ending, StringComparison.Ordinal)) is { } ending
            ? _components.FirstOrDefault(known => name[..^ending.Length].TrimEnd('_').EndsWith(known, StringComparison.Ordinal)) ?? Any
            : null;
    }

    /// <summary>The component for these fields depends on the type of their grant or requirement.</summary>
    private static bool IsSubject(FieldDescriptor field) => field.Name is "grant_subject_id" or "check_subject_id";

    /// <summary>Returns an error message if a grant or requirement needs a template but doesn't specify one.</summary>
    public static string? FindMissingSubject(AuthoredObject record)
    {
        // Records of other types get check_subject_id too, but FindSubject returns null for them,
        // so the key isn't used.
        string key = record.Type.Name == nameof(Grant) ? "grant_subject_id" : "check_subject_id";
        return FindSubject(record) is { } component && record.Data.SafeGetInt(key) == 0 ? $"{key} is missing: it must refer to a template with the component {component}" : null;
    }

    private static string? FindSubject(AuthoredObject record) => record.Type.Name switch
    {
        nameof(Grant) => _grantSubjects.GetValueOrDefault(record.Data.SafeGetString("grant_type")),
        nameof(Requirement) => _requirementSubjects.GetValueOrDefault(record.Data.SafeGetString("requirement_type")),
        _ => null,
    };
}
