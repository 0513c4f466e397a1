/*
 * Maps the emulator's service and storage interfaces to their classes and gives short names to the
 * services. A property such as Currency asks InstanceManager for the instance of its interface,
 * and Make is the step that creates an object for a type. It tries Registry first, then constructs
 * a concrete class directly, and throws for anything else, such as an interface without an entry.
 * The constructors take no arguments, so services find one another through these properties when
 * they need them.
 */
namespace Haulvane.Game.Emulator;

/// <summary>The services of the emulator by the names that they go by, and which class stands for which interface.</summary>
internal static class EmuServices
{
    /// <summary>
    /// Holds factories, not objects, so filling the map constructs no service and a factory builds
    /// a new object at each call. Keys match by exact type. A new interface needs an entry here;
    /// without one the code still compiles, and the first request for it throws in Make. A concrete
    /// class needs no entry, but it must have a public parameterless constructor.
    /// </summary>
    private static readonly Dictionary<Type, Func<object>> Registry = new()
    {
        [typeof(ICurrencyService)] = () => new CurrencyService(),
        [typeof(IPriceService)] = () => new PriceService(),
        [typeof(IItemService)] = () => new ItemService(),
        [typeof(IFuelRestoreService)] = () => new FuelRestoreService(),
        [typeof(IEvacuatorService)] = () => new EvacuatorService(),
        [typeof(IPlayerExperienceService)] = () => new PlayerExperienceService(),
        [typeof(IDailyGiftsService)] = () => new DailyGiftsService(),
        [typeof(IOnlineTimeService)] = () => new OnlineTimeService(),
        [typeof(IDailyOnlineRewardsService)] = () => new DailyOnlineRewardsService(),
        [typeof(IEventsService)] = () => new EventsService(),
        [typeof(IQuestConditionsService)] = () => new QuestConditionsService(),
        [typeof(IQuestStateService)] = () => new QuestStateService(),
        [typeof(IQuestEventsService)] = () => new QuestEventsService(),
        [typeof(IQuestRewardsService)] = () => new QuestRewardsService(),
        [typeof(ITrailerService)] = () => new TrailerService(),
        [typeof(IRecoveryPointsService)] = () => new RecoveryPointsService(),
        [typeof(ITeleportCustomsService)] = () => new TeleportCustomsService(),
        [typeof(ITeleportGarageService)] = () => new TeleportGarageService(),
        [typeof(IBankTradeService)] = () => new BankTradeService(),
        [typeof(IGarageTradeService)] = () => new GarageTradeService(),
        [typeof(IImprovementsTradeService)] = () => new ImprovementsTradeService(),
        [typeof(ILicensesTradeService)] = () => new LicensesTradeService(),
        [typeof(IStylingTradeService)] = () => new StylingTradeService(),
        [typeof(ITrailersTradeService)] = () => new TrailersTradeService(),
        [typeof(ITrucksTradeService)] = () => new TrucksTradeService(),
        [typeof(IAdminCommandsService)] = () => new AdminCommandsService(),

        [typeof(IAccountsDeviceDAO)] = () => new AccountsDeviceDAO(),
        [typeof(IAccountsVarsDAO)] = () => new AccountsVarsDAO(),
        [typeof(IPlayersDAO)] = () => new PlayersDAO(),
        [typeof(IInventoryDAO)] = () => new InventoryDAO(),
        [typeof(IGaragesDAO)] = () => new GaragesDAO(),
        [typeof(ILicensesDAO)] = () => new LicensesDAO(),
        [typeof(IStylingDAO)] = () => new StylingDAO(),
        [typeof(ITrailersDAO)] = () => new TrailersDAO(),
        [typeof(ITrucksDAO)] = () => new TrucksDAO(),
        [typeof(ITruckImprovementsDAO)] = () => new TruckImprovementsDAO(),
        [typeof(IPlayerQuestsDAO)] = () => new PlayerQuestsDAO(),
        [typeof(IDailyOnlineRewardsDAO)] = () => new DailyOnlineRewardsDAO(),
        [typeof(IPaymentsDAO)] = () => new PaymentsDAO(),
    };

    /// <summary>
    /// Looked up at each read and not stored in this class. That lets two services use each other,
    /// since neither has to exist while the other is being constructed.
    /// </summary>
    public static ICurrencyService Currency => InstanceManager<ICurrencyService>.GetInstance();
    public static IPriceService Prices => InstanceManager<IPriceService>.GetInstance();
    public static IItemService Items => InstanceManager<IItemService>.GetInstance();
    /// <summary>
    /// A shorter name than the interface's: this is the fuel restore service.
    /// </summary>
    public static IFuelRestoreService Fuel => InstanceManager<IFuelRestoreService>.GetInstance();
    public static IPlayerExperienceService Experience => InstanceManager<IPlayerExperienceService>.GetInstance();
    public static IDailyGiftsService DailyGifts => InstanceManager<IDailyGiftsService>.GetInstance();
    public static IOnlineTimeService OnlineTime => InstanceManager<IOnlineTimeService>.GetInstance();
    public static IDailyOnlineRewardsService OnlineRewards => InstanceManager<IDailyOnlineRewardsService>.GetInstance();
    public static IQuestConditionsService Conditions => InstanceManager<IQuestConditionsService>.GetInstance();
    /// <summary>
    /// Covers quest states; conditions, events and rewards are separate services with their own
    /// properties here.
    /// </summary>
    public static IQuestStateService Quests => InstanceManager<IQuestStateService>.GetInstance();
    public static IQuestEventsService QuestEvents => InstanceManager<IQuestEventsService>.GetInstance();
    public static IQuestRewardsService QuestRewards => InstanceManager<IQuestRewardsService>.GetInstance();
    /// <summary>
    /// Not every registered interface has a property. The storage interfaces and the trade
    /// services, for example, have none and are requested by their type.
    /// </summary>
    public static ITrailerService Trailers => InstanceManager<ITrailerService>.GetInstance();

    /// <summary>A class stands for itself.</summary>
    internal static object Make(Type type) =>
        Registry.TryGetValue(type, out var make) ? make()
        : type is { IsClass: true, IsAbstract: false } ? Activator.CreateInstance(type)!
        : throw new InvalidOperationException("InstanceManager didn't found any implementations of: " + type.FullName);
}
