namespace Kivo.Analytics.Events.Activities;

public class KivoActivityStartedFromAdventureBookCustomData : KivoActivityStartedCustomData;
