/*
 * Reads and writes save files with the platform's BinaryFormatter, through classes that exist only
 * for their shape. The formatter stores type names, field names and enum numbers, so namespaces,
 * nesting and members here are the file format and can't be tidied freely. Read and Write share
 * one formatter, whose binder Names turns the type names in a file into the classes declared here.
 * The two warnings switched off concern the obsolete formatter and the serialization attributes it
 * needs.
 */
#pragma warning disable SYSLIB0011, SYSLIB0050
using System.Reflection;
using System.Runtime.Serialization;
using System.Runtime.Serialization.Formatters.Binary;
using Haulvane.Protocol;

// The classes of the save files as another program would declare them, for the platform's former serializer.
namespace Emulator
{
    /// <summary>
    /// Stored by number, NEW as 0 up to NOACTION as 4, so the order must stay.
    /// </summary>
    [Serializable] public enum PersistentState { NEW, UPDATE_REQUIRED, UPDATED, DELETED, NOACTION }

    [Serializable] public enum ActiveWindow { LOBBY, ROAD, GARAGE }

    [Serializable] public class DatabaseState { public PersistentState state; }

    /// <summary>
    /// Fields and properties are not interchangeable: Id is stored under its own name, but
    /// CurrencyHard under that of its hidden backing field, &lt;CurrencyHard&gt;k__BackingField.
    /// Turning one kind into the other changes the name in the file.
    /// </summary>
    [Serializable]
    public class AccountDevice
    {
        public long Id;
        public string? Uuid, Password;
        public int AccessLevel;
        public int CurrencyHard { get; set; }
        public int CurrencySoft { get; set; }
        public int CurrencyGas { get; set; }
        public int TruckCoins { get; set; }
        public bool IsOnline;
        public int CurrentGameserver;
        public DateTime LastLogin, RegistrationDate, LastDailyReward;
        public int DailyRewardNumber { get; set; }
        public bool IsDailyRewardAvailable { get; set; }
        public DatabaseState? DatabaseState { get; set; }
    }

    /// <summary>
    /// A file names this type together with its argument, such as Var`1 with System.Int32 inside,
    /// which is why the binder has to resolve the parts of a name one by one.
    /// </summary>
    [Serializable] public class Var<T> { public T? value; public DatabaseState? databaseState; }

    [Serializable] public class AccountVars { public Dictionary<int, Var<bool>>? varsBoolean; public Dictionary<int, Var<int>>? varsInteger; }

    [Serializable]
    public class Player
    {
        public string? name { get; set; }
        public int activeTruckId { get; set; }
        public int activeTrailerId { get; set; }
        public int experience { get; set; }
        public int level { get; set; }
        public int currentWaypoint { get; set; }
        public int activePatchId { get; set; }
        public ActiveWindow activeWindow;
    }

    [Serializable] public class Inventory { public Dictionary<int, InventoryItem>? items; }

    [Serializable] public class InventoryItem { public int itemId, amount; public DatabaseState? databaseState; }

    [Serializable] public class QuestVars { public short[]? vars; }

    [Serializable] public class SaveData { public int TemplateId, Status; }
}

namespace Emulator.DAO
{
    /// <summary>
    /// The outer class only lends its name: the stored type is Emulator.DAO.GaragesDAO+SaveData,
    /// distinct from the SaveData of the other DAO classes and from the one in the namespace above.
    /// </summary>
    public class GaragesDAO { [Serializable] public class SaveData { public int TemplateId; } }

    public class LicensesDAO { [Serializable] public class SaveData { public int TemplateId; } }

    public class StylingDAO { [Serializable] public class SaveData { public int TemplateId; public bool IsActive; } }

    public class TrailersDAO { [Serializable] public class SaveData { public int TemplateId, Level; } }

    public class TrucksDAO { [Serializable] public class SaveData { public int truckId, level, experience, integrity; public long maintenanceEndTime; } }

    public class TruckImprovementsDAO { [Serializable] public class SaveData { public int id; public long installTime; } }

    public class PlayerQuestsDAO { [Serializable] public class SaveData { public int questId; public QuestStatusEnum status; public QuestVars? vars; public DateTime lastUpdate; } }
}

namespace Haulvane.Game.Tests.Emulator
{
    internal static class FormerSaves
    {
        private static readonly BinaryFormatter serializer = new() { Binder = new Names() };

        public static T Read<T>(string path)
        {
            // The cast throws if the root of the file is not a T, so a wrong kind of file fails
            // here and not later in a test.
            using var file = File.OpenRead(path);
            return (T)serializer.Deserialize(file);
        }

        public static void Write(string path, object graph)
        {
            // Replaces a file that is already there; the directory must exist.
            using var file = File.Create(path);
            serializer.Serialize(file, graph);
        }

        /// <summary>Finds the classes above, whatever library a file names.</summary>
        private sealed class Names : SerializationBinder
        {
            /// <summary>
            /// The assembly name is ignored. For a generic name Type.GetType calls Find for the
            /// outer type and again for each argument, and the assembly handed over is only a
            /// placeholder that Find doesn't use.
            /// </summary>
            public override Type? BindToType(string assemblyName, string typeName) => Type.GetType(typeName, _ => typeof(object).Assembly, Find);

            /// <summary>
            /// The classes declared here win, then the protocol's enums, then the core library for
            /// int, Dictionary and the like. GetType gives null for an unknown name, which lets the
            /// search go on.
            /// </summary>
            private static Type? Find(Assembly? assembly, string name, bool ignoreCase) =>
                typeof(FormerSaves).Assembly.GetType(name) ?? typeof(QuestStatusEnum).Assembly.GetType(name) ?? typeof(object).Assembly.GetType(name);
        }
    }
}
