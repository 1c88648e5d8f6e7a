namespace Studio.Game;

// Content records that are gated by requirements.
public sealed partial class DailyBonusSystemComponent : IHasRequirements;

public sealed partial class FeatureComponent : IHasRequirements;

public sealed partial class LimitedTimeOfferComponent : IHasRequirements;

public sealed partial class LootTableComponent : IHasRequirements;

public sealed partial class LootTableRoll : IHasRequirements;

public sealed partial class LootTableOutcome : IHasRequirements;

public sealed partial class ShopComponent : IHasRequirements;

public sealed partial class ShopShelf : IHasRequirements;

public sealed partial class ShopDataSource : IHasRequirements;

public sealed partial class ShopItem : IHasRequirements;

public sealed partial class UxScriptComponent : IHasRequirements;

public sealed partial class UXScriptState : IHasRequirements;

public sealed partial class UXScriptAction : IHasRequirements;
