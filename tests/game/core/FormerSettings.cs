// The classes of the settings file as another program would declare them, for the platform's former serializer.
namespace Game.Settings
{
    public static class SettingsData
    {
        /// <summary>
        /// Unnumbered members count up from zero, so RU, EN and DE are 0, 1 and 2. SV would be 3
        /// without its explicit 19.
        /// </summary>
        [Serializable] public enum Languages { RU, EN, DE, SV = 19 }

        [Serializable] public enum ScaleOfNotation { KMH, MPH }

        [Serializable] public enum Qualities { Low, Medium, High, Very_High, Ultra }

        /// <summary>
        /// Serialization by this attribute works on fields, so their names and types are part of
        /// the stored form.
        /// </summary>
        [Serializable]
        public class SettingsDataSave
        {
            public Truck.MobileInputManager.InputType InputType;
            public float SoundVolume, MusicVolume;
            public Languages Language;
            public ScaleOfNotation Scale;
            public Qualities Quality;
            public bool NavigationArrowEnable;
        }
    }
}

namespace Truck
{
    public static class MobileInputManager
    {
        [Serializable] public enum InputType { ArrowsControl, Accelerometer, SteeringWheel, SteeringSimple }
    }
}
